import type { IncomingMessage } from 'node:http';
import type { Bank } from '../bank.ts';
import type { RequestHandling } from './client-requests.ts';
import type { Document, DocumentKind } from './documents.ts';
import type { Company, User } from './users.ts';

/** What a folder of the bank brings. Two areas that claim one route, dictionary or kind fail the start. */
export interface Area {
  routes?: Routes | Routes[];
  /** What `public/json?service=<name>` answers, to anybody. */
  dictionaries?: Record<string, Handler>;
  /** How the bank treats its documents, by `docType`. */
  kinds?(bank: Bank): Record<string, DocumentKind>;
  /** How it carries out the requests on its own forms, by their type's code. The forms stand in `requests/`. */
  clientRequests?(bank: Bank): Record<string, RequestHandling>;
  /** Opens the products and books the movements that are there at the start, in the order of `areas.ts`. */
  firstProducts?(bank: Bank): void;
  /** The documents that are there at the start. All areas' products are open by then. */
  firstDocuments?(bank: Bank): Document[];
}

/**
 * "GET rest/corp/account/:id" and what answers it. A fixed part of a path wins over a `:name`.
 * Paths lie below `/api/`, unless they begin with "/". Only those below `rest/corp/` need a login.
 */
export type Routes = Record<string, Handler>;

/** Plain values go out as JSON; anything else is an `Answer`, or a thrown `Refusal`. */
export type Handler = (call: Call) => unknown;

/** What a handler is told about a request. Those outside `rest/corp/` have neither user nor company. */
export interface Call {
  bank: Bank;
  request: IncomingMessage;
  /** The parts of the path that the route names with a colon. */
  params: Record<string, string>;
  query: URLSearchParams;
  /** The parsed JSON of the request, the `FormData` of a form with files, or else the text. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- handlers read what clients send
  body: any;
  user: User;
  company: Company;
  /** The registered phone that the request comes from, if it proved itself with a PIN. */
  deviceId?: string;
}
