import { Injectable, inject, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, takeUntil } from 'rxjs';
import { firstValueIfAny } from '@/core/utilities';
import { DocumentDeclinedError, requestTexts } from '@/documents';
import { ClientRequestFormManager, ClientRequestFormModel } from '@/requests';
import { ModalService } from '@/ui/dialogs';
import { SmsInformClaimModel, getParamValues } from './claim';

/** Saves, signs and sends claims about SMS informing, one at a time. */
@Injectable({ providedIn: 'root' })
export class SettingRequestService {
  private readonly manager = inject(ClientRequestFormManager);
  private readonly modalService = inject(ModalService);
  private readonly pageLeft = inject(Router).events.pipe(filter((event) => event instanceof NavigationStart));
  private readonly filing = signal(false);
  /** The claim of the open page that the bank hasn't decided on: a second try goes on with it. */
  private current?: { content: string; request: ClientRequestFormModel };

  readonly isFiling = this.filing.asReadonly();

  constructor() {
    this.pageLeft.subscribe(() => {
      this.current?.request.leave();
      this.current = undefined;
    });
  }

  /** Tells the user what came of it. True only when the bank has the claim: one that is merely signed changes nothing. */
  async file(claim: SmsInformClaimModel, successText: string): Promise<boolean> {
    if (this.filing()) {
      return false;
    }
    this.filing.set(true);
    try {
      const request = await this.prepare(claim);
      if (!request) {
        return false;
      }
      const outcome = await this.manager.applyAndTell(request, request.MainAction, {
        ...requestTexts,
        sent: '',
      });
      const isSent = outcome?.result === 'sent';
      if (isSent || outcome?.refusal instanceof DocumentDeclinedError) {
        this.current = undefined;
      }
      if (!isSent) {
        return false;
      }
      this.modalService.showInfo(successText);
      return true;
    } catch (error) {
      this.modalService.showError(error);
      return false;
    } finally {
      this.filing.set(false);
    }
  }

  /** The same claim keeps its request, so what the bank has saved or the user has signed isn't filed twice. */
  private async prepare(claim: SmsInformClaimModel): Promise<ClientRequestFormModel | undefined> {
    const content = JSON.stringify(claim);
    if (this.current?.content === content) {
      return this.current.request;
    }

    const request = await firstValueIfAny(
      this.manager
        .initialize(new ClientRequestFormModel(), { requestTypeCode: 'reqACCsms' })
        .pipe(takeUntil(this.pageLeft)),
    );
    if (request) {
      request.ParamValues = getParamValues(claim);
    }
    this.current = request && { content, request };
    return request;
  }
}
