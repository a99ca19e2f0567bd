import { Injectable, inject, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { filter, firstValueFrom, takeUntil } from 'rxjs';
import { markPage } from '@/core/navigation';
import { firstValueIfAny } from '@/core/utilities';
import { DocumentDeclinedError, MissingSignaturesError, requestTexts } from '@/documents';
import { ClientRequestFormManager, ClientRequestFormModel, writePhone } from '@/requests';
import { isPayControlOpen } from '@/signing/ways';
import { ModalService } from '@/ui/dialogs';
import { SmsInformClaimModel, getParamValues } from './claim';
import { SmsOverviewService } from './sms-overview-service';

/** Saves, signs and sends claims about SMS informing, one at a time. */
@Injectable({ providedIn: 'root' })
export class SettingRequestService {
  private readonly manager = inject(ClientRequestFormManager);
  private readonly overview = inject(SmsOverviewService);
  private readonly modalService = inject(ModalService);
  private readonly router = inject(Router);
  /** PayControl's page only lies over this one. */
  private readonly pageLeft = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart && !isPayControlOpen(this.router)),
  );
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

  /**
   * Tells the user what came of it. Once the claim is "sent", the bank has it; one that is "waiting" for the signatures of
   * others changes nothing yet. Delivers nothing as long as the user has to try again.
   */
  async file(claim: SmsInformClaimModel, successText: string): Promise<'sent' | 'waiting' | undefined> {
    if (this.filing()) {
      return undefined;
    }
    this.filing.set(true);
    const isStillHere = markPage(this.router);
    try {
      const request = await this.prepare(claim);
      if (!request || !(await this.isWanted(claim, isStillHere, request.Id))) {
        if (!isStillHere()) {
          this.modalService.showAttention(
            'Вы закрыли страницу, поэтому заявка на СМС-информирование не отправлена.',
          );
        }
        return undefined;
      }
      const outcome = await this.manager.applyAndTell(request, request.MainAction, {
        ...requestTexts,
        sent: '',
      });
      const isSent = outcome?.result === 'sent';
      const lacksSignatures = outcome?.refusal instanceof MissingSignaturesError;
      if (isSent || lacksSignatures || outcome?.refusal instanceof DocumentDeclinedError) {
        this.current = undefined;
      }
      if (isSent) {
        this.modalService.showInfo(successText);
        return 'sent';
      }
      return lacksSignatures || outcome?.result === 'saved' ? 'waiting' : undefined;
    } catch (error) {
      this.modalService.showError(error);
      return undefined;
    } finally {
      this.filing.set(false);
    }
  }

  /** A claim names all phones, so it undoes another one. */
  private async isWanted(
    { Account, PhoneNew }: SmsInformClaimModel,
    isStillHere: () => boolean,
    id?: string,
  ): Promise<boolean> {
    const hasOther = await firstValueFrom(this.overview.hasOtherClaim(Account, id));
    if (!isStillHere() || hasOther === false) {
      return isStillHere();
    }
    return this.modalService.confirm({
      title: 'Внимание!',
      message: [
        `${hasOther ? 'По' : 'Возможно, по'} этому счету уже есть другая заявка.`,
        PhoneNew.length
          ? 'Когда банк исполнит новую, СМС будут получать только:'
          : 'Когда банк исполнит новую, СМС не будет получать никто.',
        ...PhoneNew.map(writePhone),
      ].join('<br> '),
      yes: 'Продолжить',
    });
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
