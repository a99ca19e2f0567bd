import { Injectable, inject, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, takeUntil } from 'rxjs';
import { firstValueIfAny } from '@/core/utilities';
import { requestTexts } from '@/documents';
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
  /** The last claim of the page that is open. */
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
    if (this.filing()) return false;
    this.filing.set(true);
    try {
      const request = await this.prepare(claim);
      if (!request) return false;
      const outcome = await this.manager.applyAndTell(request, 'save_and_sign', {
        ...requestTexts,
        sent: '',
      });
      if (outcome?.result !== 'sent') return false;
      this.modalService.showInfo(successText);
      return true;
    } catch (error) {
      this.modalService.showError(error);
      return false;
    } finally {
      this.filing.set(false);
    }
  }

  /** A claim whose saving failed is tried again with its own request, which looks first whether the bank has it. */
  private async prepare(claim: SmsInformClaimModel): Promise<ClientRequestFormModel | undefined> {
    const content = JSON.stringify(claim);
    if (this.current?.content === content && !this.current.request.Id) return this.current.request;

    const request = await firstValueIfAny(
      this.manager
        .initialize(new ClientRequestFormModel(), { requestTypeCode: 'reqACCsms' })
        .pipe(takeUntil(this.pageLeft)),
    );
    if (request) request.ParamValues = getParamValues(claim);
    this.current = request && { content, request };
    return request;
  }
}
