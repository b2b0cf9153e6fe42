import type { IncomingMessage, ServerResponse } from 'node:http'
import { jsonOf, pageHead, reply } from '../http'
import type { World } from '../world'
import { pickPlace } from '../world/people/picks'
import { signedIn } from '../world/people/sessions'
import { pin } from './drawing'
import { addressAt } from './streets'
import { readPoint } from '.'

/** The page on which people show where something is: `?lon=113.7&lat=34.7&token=…`. What they pick is kept for them. */
export async function servePicker(world: World, request: IncomingMessage, response: ServerResponse) {
  if (request.method !== 'POST') {
    response.writeHead(200, { 'Content-Type': 'text/html; charset=utf-8' })
    return void response.end(page)
  }
  const { token, at } = await jsonOf(request)
  const person = signedIn(world, String(token))
  if (!person) return reply(response, 401, { msg: '登录已失效，请返回后重新登录' })
  const point = readPoint(String(at))
  pickPlace(world, { user: person.id, ...point, address: addressAt(point) })
  reply(response, 200, {})
}

const page = `${pageHead('选择位置')}
<link rel="stylesheet" href="/map/leaflet.css">
<style>
  html, body { height: 100%; margin: 0 } body { display: flex; flex-direction: column; font: 16px/1.5 system-ui, 'Noto Sans CJK SC', sans-serif }
  #map { flex: 1; background: #f4f1ea } .leaflet-tile { outline: 1px solid transparent }
  .pin svg { position: absolute; left: -18px; top: -50px; width: 36px; height: 52px; filter: drop-shadow(0 3px 3px #0004) }
  footer { padding: 16px 16px calc(16px + env(safe-area-inset-bottom)); background: #fff; box-shadow: 0 -2px 12px #0001; z-index: 1 }
  output { display: block; min-height: 24px; color: #1f1f1f; font-weight: 600 } small { color: #999; font-size: 13px }
  button { width: 100%; height: 44px; margin-top: 12px; border: 0; border-radius: 22px; background: linear-gradient(90deg, #ff6a2b, #fa2c19); color: #fff; font: 600 16px system-ui, sans-serif }
  button:disabled { opacity: .5 }
</style>
<div id="map"></div>
<footer><output></output><small>点一下地图，或拖动图钉</small><button disabled>选择这里</button></footer>
<script src="/map/leaflet.js"></script>
<script>
  const query = new URLSearchParams(location.search)
  const [lng, lat] = [Number(query.get('lon')) || 113.75358, Number(query.get('lat')) || 34.74261]
  const words = document.querySelector('output')
  const button = document.querySelector('button')

  const map = L.map('map', { zoomControl: false, minZoom: 8, maxZoom: 18 }).setView([lat, lng], 16)
  map.attributionControl.setPrefix('')
  L.tileLayer('/map/tile/{z}/{x}/{y}').addTo(map)
  const icon = L.divIcon({ className: 'pin', iconSize: [0, 0], html: '<svg viewBox="-13 -36 26 37"><path d="${pin}" fill="#fa2c19" stroke="#fff" stroke-width="1.5"/><circle cy="-23" r="4.5" fill="#fff"/></svg>' })
  const marker = L.marker([lat, lng], { icon, draggable: true }).addTo(map)

  const place = () => { const { lng, lat } = marker.getLatLng().wrap(); return lng.toFixed(6) + ',' + lat.toFixed(6) }

  async function tell() {
    const at = place()
    const { address } = await (await fetch('/map/address?at=' + at)).json()
    if (at === place()) words.textContent = address
  }
  map.on('click', ({ latlng }) => { marker.setLatLng(latlng); tell() })
  marker.on('dragend', tell)
  tell()
  button.disabled = false

  button.onclick = async () => {
    button.disabled = true
    try {
      const answer = await fetch('/map.html', { method: 'POST', body: JSON.stringify({ token: query.get('token'), at: place() }) })
      if (!answer.ok) throw (await answer.json()).msg
      // The app turns back to whoever has asked for the place.
      parent.postMessage('picked', '*')
      words.textContent = '已选好，请返回继续填写'
    } catch (error) {
      words.textContent = typeof error === 'string' ? error : '网络不给力，请重试'
    }
    button.disabled = false
  }
</script>
</html>`
