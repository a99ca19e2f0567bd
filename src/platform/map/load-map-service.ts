import type { MapService } from './map-service';

/** What the script of an outside service defines as `window.vornetMap`. */
interface MapScript extends MapService {
  ready(callback: () => void): void;
}

/** Brings the script at this address, or the app's own map when there is none. */
export async function loadMapService(scriptUrl?: string): Promise<MapService> {
  if (scriptUrl) {
    return loadScript(scriptUrl);
  }

  const styles = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: 'map.css' });
  const [{ ownMapService }] = await Promise.all([import('./own-map'), addToPage(styles)]);
  return ownMapService;
}

/** How long a script may take to arrive and get ready, in ms. */
const scriptLimit = 4000;

async function loadScript(url: string): Promise<MapService> {
  // The script runs with all the app's rights, so nobody on the way may change it.
  if (!DEVELOPER_TOOLS && !url.startsWith('https://')) {
    throw new Error('The map script needs HTTPS');
  }

  const script = Object.assign(document.createElement('script'), { src: url });
  return new Promise((resolve, reject) => {
    setTimeout(() => reject(new Error('The map script took too long')), scriptLimit);
    addToPage(script)
      .then(() => {
        const { vornetMap } = window as { vornetMap?: MapScript };
        if (!vornetMap) {
          throw new Error('The map script defines no map');
        }
        vornetMap.ready(() => resolve(vornetMap));
      })
      .catch(reject);
  });
}

function addToPage(element: HTMLScriptElement | HTMLLinkElement): Promise<void> {
  return new Promise((resolve, reject) => {
    element.onload = () => resolve();
    element.onerror = () => {
      element.remove();
      reject(new Error('A file of the map could not be loaded'));
    };
    document.head.append(element);
  });
}
