import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { ConfirmationEndpoints } from '@/core/settings';
import {
  ConfirmationAnswer,
  ConfirmationData,
  ConfirmationRequest,
  applyConfirmationAnswer,
  toConfirmationCheckDto,
  toConfirmationRequestUrl,
} from '@/signing/confirmation';

/** The bank's side of confirming a saved document. */
@Injectable({ providedIn: 'root' })
export class ConfirmationService {
  private readonly requestService = inject(requestService);

  /** How the bank wants the document confirmed. Fails for a way that the app doesn't have. */
  getConfirmationModel(documentId: string, isRestart = false): Observable<ConfirmationRequest> {
    const url = toConfirmationRequestUrl(ConfirmationEndpoints.GetConfirmationTypes, documentId, isRestart);
    return readData(this.requestService.getLocked<ConfirmationData | null>(url)).pipe(
      map((data) => new ConfirmationRequest(documentId, data ?? {})),
      catchError((error: unknown) => {
        throw ErrorModel.safeCast(error);
      }),
    );
  }

  /** Sends the user's code, and delivers the request with the bank's answer in its `SecurityModel`. */
  sendConfirmation(request: ConfirmationRequest): Observable<ConfirmationRequest> {
    const body = toConfirmationCheckDto(request);
    const check = this.requestService.put<ConfirmationAnswer | null>(
      ConfirmationEndpoints.ConfirmationRequest,
      body,
    );
    return readData(check).pipe(
      map((answer) => {
        if (!answer || Object.keys(answer).length === 0) {
          throw new ErrorModel();
        }
        applyConfirmationAnswer(request.SecurityModel, answer);
        return request;
      }),
    );
  }
}
