import type { Document } from './documents.ts';

/** A request on one of the bank's own forms, as those who carry it out read it. */
export interface ClientRequest {
  companyId: string;
  /** By the names of the parameters: `values['Operation']`. */
  values: Record<string, string | undefined>;
  /** By the names of the parameters: `phones['PhoneNew']`. They arrive after the save, so `check` sees none. */
  phones: Record<string, string[] | undefined>;
}

/** How the bank treats the requests of one type. An area names its own in `clientRequests`. */
export interface RequestHandling {
  /** Looks at a request before it is saved and throws a refusal, or a `Warning`. */
  check?(request: ClientRequest): void;
  /** Carries it out; a returned text is the reason why the bank declines it. */
  execute?(request: ClientRequest, document: Document): string | void;
}

/** Who carries out each type of request. Those of a type that nobody takes simply end well. */
export class ClientRequests {
  private readonly handlings = new Map<string, RequestHandling>();

  add(handlings: Record<string, RequestHandling>): void {
    for (const [typeCode, handling] of Object.entries(handlings)) {
      if (this.handlings.has(typeCode)) {
        throw new Error(`The request type "${typeCode}" is there twice`);
      }
      this.handlings.set(typeCode, handling);
    }
  }

  of(typeCode: string): RequestHandling {
    return this.handlings.get(typeCode) ?? {};
  }
}
