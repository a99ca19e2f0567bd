import { Injectable } from '@angular/core';
import { Observable, timeout } from 'rxjs';
import { CoreSettings } from '@/core/settings';
import { BaseRequestService } from './base-request-service';
import { Exchange } from './http-client-service';
import { ResponseEnvelope } from './response-envelope';

/** Requests that anybody may make: nothing in them tells who asks. */
@Injectable({ providedIn: 'root' })
export class AnonymousRequestService extends BaseRequestService {
  protected override send(exchange: Exchange): Observable<ResponseEnvelope> {
    const seconds = CoreSettings.Instance.CoreOptions.HttpRequestTimeout;
    const answer = this.http.request(exchange);
    return seconds > 0 ? answer.pipe(timeout(seconds * 1000)) : answer;
  }
}
