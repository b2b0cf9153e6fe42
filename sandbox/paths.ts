import { answers } from './answers'
import { cashierAnswers } from './cashier'
import { linkAnswers } from './links'
import { filePaths } from './uploads'

/** What each server answers, by the paths below its own. */
const paths = [
  ...filePaths,
  ...Object.keys({ ...answers, ...linkAnswers }).map(endpoint => endpoint.replace(/^\w+ /, '')),
  ...Object.keys(cashierAnswers).map(endpoint => endpoint.replace(/^\w+ \/cashier/, '')),
]

/** Is there an answer to a path? The number of a merchant may end it. */
export const isAnswered = (path: string) =>
  paths.includes(path) || paths.includes(path.replace(/\/\d+$/, '/'))
