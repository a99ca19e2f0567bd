import { HttpHeaders } from '@angular/common/http';

/** The answer to every request. */
export interface ResponseEnvelope<Data = unknown> {
  readonly StatusCode: number;
  readonly Headers: HttpHeaders;
  readonly Data: Data;
}
