/** The package brings no declarations that our compiler takes: what the app uses of it. */
declare module 'svga-web' {
  interface Movie {
    size: { width: number; height: number }
  }
  export class Parser {
    do(file: ArrayBuffer): Promise<Movie>
  }
  export class Player {
    constructor(canvas: HTMLCanvasElement)
    set(options: { loop?: number | boolean; fillMode?: 'forwards' | 'backwards' }): void
    mount(movie: Movie): Promise<void>
    start(): void
    destroy(): void
    $on(event: 'end', act: () => void): this
  }
}
