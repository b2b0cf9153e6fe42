import { oss } from '@/corvex'

/** On the cards of the business school and all its courses. */
export const schoolPicture = () => oss('/uploads/20250415/2601c8b99c74a46232987eeb39304d8d.png')
