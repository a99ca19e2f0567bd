import { inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ParamMap } from '@angular/router';

type Texts = Readonly<Partial<Record<string, string>>>;

/** What the address and the route tell a page. Any of it may be absent. */
export interface RouteParameters {
  /** The parts of the path that the route names with a colon. */
  readonly params: Texts;
  /** Of a name that the address repeats, the first value. */
  readonly query: Texts;
  readonly data: Readonly<Record<string, unknown>>;
}

/** `const { id = '' } = routeParameters().params`; outside an injection context it needs the route. */
export function routeParameters({ snapshot } = inject(ActivatedRoute)): RouteParameters {
  return { params: toTexts(snapshot.paramMap), query: toTexts(snapshot.queryParamMap), data: snapshot.data };
}

function toTexts(parameters: ParamMap): Texts {
  return Object.fromEntries(parameters.keys.map((name) => [name, parameters.get(name) ?? undefined]));
}
