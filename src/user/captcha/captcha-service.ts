import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { AnonymousRequestService, OperationResult } from '@/core/http';
import { UserSettings } from '@/core/settings';
import { ServerModel } from '@/core/utilities';

/** A picture that only a person can read, with the bank's texts around it. */
export class CaptchaModel extends ServerModel {
  readonly Image = this.sent.text('image');
  /** Goes back to the bank with the user's answer. */
  readonly EncodedCaptcha = this.sent.text('encodedCaptcha');
  readonly InfoMessage = this.sent.text('infoMessage');
  readonly EmptyAnswerMessage = this.sent.text('emptyAnswerMessage');
  readonly ValidationFailedMessage = this.sent.text('validationFailedMessage');
  readonly RefreshText = this.sent.text('refreshText');
}

@Injectable({ providedIn: 'root' })
export class CaptchaService {
  private readonly requestService = inject(AnonymousRequestService);

  /** Needs no login. The model is empty when the bank gives no captcha. */
  getCaptcha(): Observable<CaptchaModel> {
    return this.requestService
      .getLocked<object>(UserSettings.Instance.EndPoints.GetRestoreCaptcha)
      .pipe(map((answer) => new CaptchaModel(OperationResult.handleResponse(answer).Result)));
  }
}
