/*
 * Runs the signing dialog against a bank that exists only in memory. `sign` builds a form model
 * around one payment and that bank, opens the dialog, connects the model's outcome to closing it,
 * and then offers one certificate for each type. The bank's replies to signing are written by
 * `answer` into the very model it was sent.
 */
import { Component, inject, signal } from '@angular/core';
import { Observable, delay, of, tap } from 'rxjs';
import { AmountValue } from '@/core/utilities';
import { DocumentIdentity, DocumentIdsGroup } from '@/documents';
import { CryptoCertificate } from '@/signing/certificates';
import {
  CryptoTypeCode,
  OtpSecurityModel,
  PayControlSecurityModel,
  SecurityModel,
  SecurityTypeCaption,
} from '@/signing/confirmation';
import { SignRequest, SigningComponent, SigningFormModel } from '@/signing/flow';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

/**
 * The position becomes the certificate's id in `sign`, so INPUT_CODE gets 0 and PAYCONTROL gets 3.
 */
const types = [
  CryptoTypeCode.INPUT_CODE,
  CryptoTypeCode.KSK,
  CryptoTypeCode.OTP_TOKEN,
  CryptoTypeCode.PAYCONTROL,
];

@Component({
  selector: 'vn-signing-section',
  imports: [Sample, SectionPage, UiButtonComponent],
  template: `
    <vn-section title="Подпись">
      <vn-sample title="Верный код: 123456. Итог: {{ outcome() }}">
        <vn-ui-button (onClick)="sign()">Подписать платёж</vn-ui-button>
      </vn-sample>
    </vn-section>
  `,
})
export class SigningSection {
  protected readonly outcome = signal('');

  private readonly modalService = inject(ModalService);

  protected sign(): void {
    const document = new DocumentIdentity('qorsaul', 'doc_platpor', '1');
    const amounts = [new AmountValue(48_200, 'RUR')];
    const subject = { title: 'ООО «Северный лес»', amounts, isPaid: true };
    const [group] = DocumentIdsGroup.create(document);
    const model = new SigningFormModel(new SampleBank(), group, 'Подтверждение операции', subject);
    const container = this.modalService.show(SigningComponent, { model });
    // Tells the model whenever the container is destroyed, whichever way that came about.
    container.onDestroy.subscribe(() => model.leave());
    // Subscribed before `offer`, so that an outcome arising from the offer isn't missed.
    model.outcome.subscribe((outcome) => {
      this.outcome.set(outcome);
      container.close();
    });
    model.offer(
      types.map((cryptoTypeCode, id) => ({
        certificate: new CryptoCertificate({ id, cryptoTypeCode, subjectName: 'Иванова Анна Сергеевна' }),
        caption: SecurityTypeCaption[cryptoTypeCode],
      })),
    );
  }
}

/** Answers like a bank that knows one code, and whose PayControl waits until the user takes the operation back. */
class SampleBank {
  /**
   * Links two calls: declining the transaction changes it, and the next status query reports the
   * change.
   */
  private status = '';

  checkUnchanged(): Observable<void> {
    return of(undefined);
  }

  signDocument({ model }: SignRequest): Observable<SecurityModel> {
    // `tap` stands after `delay`, so the model stays untouched for 500 ms and is filled in just
    // before it is delivered.
    return of(model).pipe(delay(500), tap(answer));
  }

  areSigned(): Observable<boolean> {
    return of(false);
  }

  getPaycontrolTransactionStatus(): Observable<string> {
    // The status is read when the method is called, so a caller has to call again to see a later
    // decline.
    return of(this.status);
  }

  payControlDeclineTransaction(): Observable<void> {
    this.status = 'DECLINED';
    return of(undefined);
  }
}

function answer(model: SecurityModel): void {
  model.Success = model.Input === '123456';
  // A request without a code fails without an error text, since nothing has been entered yet. The
  // input 111111 gives the error, and 123456 succeeds and clears an earlier one.
  model.ErrorText = model.Input && !model.Success ? 'Неверный код.' : undefined;
  // Some types need more than a verdict: this one gets a list of tokens, and PayControl gets a
  // transaction id.
  if (model instanceof OtpSecurityModel) {
    model.OtpTokens = [{ Id: '1', Serial: '00-4821' }];
  }
  if (model instanceof PayControlSecurityModel) {
    model.TransactionId = '1';
  }
}
