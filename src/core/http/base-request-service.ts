import { Observable } from 'rxjs';
import { RequestOptionsArgs } from './request-options';
import { ResponseEnvelope } from './response-envelope';

/**
 * Requests to the bank. Each starts when it is called, whether or not anybody subscribes, and its stream
 * delivers one answer, fails with an `ErrorModel`, or, when the request was dropped, ends without a value.
 *
 * "Locked" requests that ask the same thing at the same time are sent once and share the answer.
 */
export abstract class BaseRequestService {
  get<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.start('GET', url, undefined, options);
  }

  delete<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.start('DELETE', url, undefined, options);
  }

  post<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.start('POST', url, data, options);
  }

  put<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.start('PUT', url, data, options);
  }

  getLocked<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('GET', url, undefined, options);
  }

  deleteLocked<T>(url: string, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('DELETE', url, undefined, options);
  }

  postLocked<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('POST', url, data, options);
  }

  putLocked<T>(url: string, data?: unknown, options?: RequestOptionsArgs): Observable<ResponseEnvelope<T>> {
    return this.share('PUT', url, data, options);
  }
}
