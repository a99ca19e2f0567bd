import { Refusal } from '../bank.ts';
import type { Area, Handler } from './area.ts';

interface Route {
  /** The method, then the parts of the path. */
  parts: string[];
  handler: Handler;
}

const isNamed = (part: string) => part.startsWith(':');

/** Finds what answers a request among the routes and dictionaries of all areas. */
export class Router {
  private readonly routes = new Map<string, Route>();
  private readonly dictionaries = new Map<string, Handler>();

  constructor(areas: readonly Area[]) {
    this.addRoute('GET public/json', (call) => {
      const service = call.query.get('service') ?? '';
      const handler = this.dictionaries.get(service);
      if (!handler) {
        throw new Refusal('2001', `Нет справочника ${service}`);
      }
      return handler(call);
    });
    for (const { routes = [], dictionaries = {} } of areas) {
      for (const [route, handler] of [routes].flat().flatMap((table) => Object.entries(table))) {
        this.addRoute(route, handler);
      }
      for (const [name, handler] of Object.entries(dictionaries)) {
        if (this.dictionaries.has(name)) {
          throw new Error(`The dictionary "${name}" is there twice`);
        }
        this.dictionaries.set(name, handler);
      }
    }
  }

  /** The handler, and the parts of the path that its route names, as yet encoded. */
  find(method: string, path: string): { handler: Handler; params: [string, string][] } | undefined {
    const asked = [method, ...path.split('/')];
    const fits = (part: string, place: number) => (isNamed(part) ? !!asked[place] : part === asked[place]);
    const route = [...this.routes.values()]
      .filter(({ parts }) => parts.length === asked.length && parts.every(fits))
      .sort(fixedFirst)
      .at(0);
    return (
      route && {
        handler: route.handler,
        params: route.parts.flatMap((part, place): [string, string][] =>
          isNamed(part) ? [[part.slice(1), asked[place]]] : [],
        ),
      }
    );
  }

  private addRoute(route: string, handler: Handler): void {
    const [method, path] = route.split(' ');
    const parts = [method, ...(path.startsWith('/') ? path : `/api/${path}`).split('/')];
    const shape = parts.map((part) => (isNamed(part) ? ':' : part)).join('/');
    if (this.routes.has(shape)) {
      throw new Error(`The route "${route}" is there twice`);
    }
    this.routes.set(shape, { parts, handler });
  }
}

/** Of two routes that fit one path, the one whose fixed part comes earlier. */
function fixedFirst(one: Route, other: Route): number {
  const place = one.parts.findIndex((part, index) => isNamed(part) !== isNamed(other.parts[index]));
  return isNamed(one.parts[place]) ? 1 : -1;
}
