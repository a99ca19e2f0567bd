import { Injectable } from '@angular/core';
import { Observable } from 'rxjs';
import { BaseRequestService } from './base-request-service';
import { Exchange } from './http-client-service';
import { ResponseEnvelope } from './response-envelope';

/** Requests that anybody may make: nothing in them tells who asks. */
@Injectable({ providedIn: 'root' })
export class AnonymousRequestService extends BaseRequestService {
  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    return this.sendInTime(exchange);
  }
}
