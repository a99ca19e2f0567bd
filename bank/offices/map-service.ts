import { Answer } from '../bank.ts';
import type { Routes } from '../core/area.ts';

/** Stands in for an outside map service: a ground for the app's own map, and the least script that can replace it. */
export const mapService: Routes = {
  'GET /bank/tiles/:z/:x/:y': ({ params }) =>
    new Answer(200, drawTile(Number(params['x']) * 31 + Number(params['y']) * 17), {
      'Content-Type': 'image/svg+xml',
    }),
  'GET /bank/map.js': () => new Answer(200, script, { 'Content-Type': 'text/javascript; charset=utf-8' }),
};

/** Made-up blocks and streets that join at the edges. */
function drawTile(seed: number): string {
  const [x, y] = [(seed % 4) * 64, (Math.floor(seed / 4) % 4) * 64];
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256" fill="none">
    <path d="M0 0h256v256H0z" fill="#eceae4"/>
    <path d="M${x} ${y}h64v64h-64z" fill="${seed % 5 ? '#d5e8cf' : '#cfe5ee'}"/>
    <path d="M0 0h256v256H0zM64 0v256M192 0v256M0 64h256M0 192h256" stroke="#fff" stroke-width="3"/>
    <path d="M128 0Q${96 + x / 3} 128 128 256M0 128Q128 ${96 + y / 3} 256 128" stroke="#fdf3cf" stroke-width="7"/>
  </svg>`;
}

/** Its "map" is a column of buttons, and it finds every user in Kazan. */
const script = `
window.vornetMap = {
  ready: (callback) => setTimeout(callback),
  locate: async () => ({ latitude: 55.7887, longitude: 49.1221 }),
  createMap(element, options, taps) {
    const balloon = document.createElement('aside');
    element.style.overflow = 'auto';
    return {
      setPoints(points) {
        element.replaceChildren(balloon, ...points.map(({ id, title }) => {
          const button = Object.assign(document.createElement('button'), { textContent: title, value: id });
          button.style.display = 'block';
          button.onclick = () => taps.point(id);
          return button;
        }));
      },
      setActive: (id) => element.querySelectorAll('button').forEach((each) => (each.ariaCurrent = each.value === id)),
      center: ({ latitude, longitude }) => (element.dataset.center = latitude + ',' + longitude),
      zoomBy() {},
      openBalloon: (ids, content) => balloon.replaceChildren(content),
      closeBalloon: () => balloon.replaceChildren(),
      destroy: () => element.replaceChildren(),
    };
  },
};`;
