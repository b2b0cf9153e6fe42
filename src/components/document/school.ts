import { oss } from '@/corvex'
import { schoolPicture as path } from '@/static/pictures'

/** On the cards of the business school and all its courses. */
export const schoolPicture = () => oss(path)
