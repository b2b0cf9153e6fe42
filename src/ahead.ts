// Stands in the built document itself: who opens the app at home has its contents on their way before its code.
import { questions } from './components/home/questions'
import { askAhead } from './platform/wire'

if (/^(#\/?(pages\/index)?(\?.*)?)?$/.test(location.hash))
  for (const [endpoint, fields] of Object.values(questions)) askAhead(endpoint, fields)
