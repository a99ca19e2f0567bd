import { inject } from '@angular/core';
import { AUTHORIZED_REQUEST_OPTIONS, AuthEndpointOptions } from './auth-endpoint-options';
import { BaseRequestService } from './base-request-service';

/** Requests of a user who logs in at the bank itself, in a way that can be changed while the app runs. */
export abstract class RefreshableRequestService extends BaseRequestService {
  protected requestOptions = inject(AUTHORIZED_REQUEST_OPTIONS);

  refreshOptions(options: AuthEndpointOptions): void {
    this.requestOptions = options;
  }
}
