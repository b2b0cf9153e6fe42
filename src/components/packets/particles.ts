const colour = '255, 173, 51'

interface Particle {
  x: number
  y: number
  radius: number
  opacity: number
  dx: number
  dy: number
}

/** Sparks that drift to the right and fade. One that is gone begins anew somewhere else. */
export function sparks(width: number, height: number, random = Math.random) {
  const reborn = (spark: Particle) =>
    Object.assign(spark, {
      x: random() * width,
      y: random() * height,
      dx: random() - 0.005,
      dy: random() - 0.5,
      opacity: 1,
    })
  const all = Array.from({ length: 20 }, () => reborn({ radius: 1 + random() } as Particle))

  function move(spark: Particle) {
    spark.x += spark.dx
    spark.y += spark.dy
    spark.opacity -= 0.01
  }
  const isGone = ({ x, y, radius, opacity }: Particle) =>
    opacity <= 0 || x - radius > width || x + radius < 0 || y - radius > height || y + radius < 0

  return {
    all,
    draw(pen: CanvasRenderingContext2D) {
      pen.clearRect(0, 0, width, height)
      for (const spark of all) {
        move(spark)
        pen.fillStyle = `rgba(${colour}, ${Math.max(0, spark.opacity)})`
        pen.beginPath()
        pen.arc(spark.x, spark.y, spark.radius, 0, 2 * Math.PI)
        pen.fill()
        if (isGone(spark)) reborn(spark)
      }
    },
  }
}

/** A pale wave; `time` in seconds. */
export function drawWave(pen: CanvasRenderingContext2D, time: number) {
  pen.clearRect(0, 0, 993, 180)
  pen.beginPath()
  pen.moveTo(0, 18)
  for (let x = 0; x < 993; x++) pen.lineTo(x, 36 + 10 * Math.sin(0.01 * x + 2 * time))
  pen.lineTo(993, 100)
  pen.lineTo(0, 180)
  pen.closePath()
  pen.fillStyle = 'rgba(255, 255, 255, 0.1)'
  pen.fill()
}
