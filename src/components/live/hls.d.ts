/** The light edition lacks declarations of its own. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
