// The styles of all pages but home, once for everything that opens some.
import 'virtual:uno.css'
