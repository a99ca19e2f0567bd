import { computed, signal } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  Subscription,
  catchError,
  defer,
  endWith,
  first,
  ignoreElements,
  map,
  repeat,
  switchMap,
  timer,
} from 'rxjs';
import { ErrorModel } from '@/core/http';
import { SecuritySettings, SigningSettings } from '@/core/settings';
import { DocumentIdsGroup, SigningOutcome } from '@/documents';
import { CryptoCertificate, DocumentSignature } from '@/signing/certificates';
import {
  CryptoSecurityModel,
  CryptoTypeCode,
  PayControlCodeForm,
  PayControlSecurityModel,
  SecurityFormBase,
  SecurityModel,
  createSecurityForm,
} from '@/signing/confirmation';
import { SigningService } from './signing-service';
import { SigningSubject } from './signing-subject';

/** A certificate as the user chooses it. */
export interface SigningWay {
  readonly certificate: CryptoCertificate;
  /** How it signs: "SMS-подпись". */
  readonly caption: string;
  /** The signature that it made, when that is to be deleted. */
  readonly signature?: DocumentSignature;
}

/** Milliseconds between two looks at documents that wait for PayControl, or at a transaction that takes long. */
const slowInterval = 10_000;

/**
 * One signing from the choice of a way to its end. The dialog shows it; it doesn't need the dialog, since what the
 * bank may have signed already is decided by the bank's answer, not by the user leaving.
 */
export class SigningFormModel {
  /** The ways to choose from; absent while they are loaded, and once one is chosen. */
  readonly ways = signal<readonly SigningWay[] | undefined>(undefined);
  /** Where the user enters what the chosen way asks for. */
  readonly SecurityForm = signal<SecurityFormBase | undefined>(undefined);
  /** The user decides in PayControl, in this phone or another. */
  readonly usesPayControl = computed(
    () => this.way()?.certificate.CryptoTypeCode === CryptoTypeCode.PAYCONTROL,
  );
  /** One value. Fails when the bank refuses, or a request does. */
  readonly outcome = new AsyncSubject<SigningOutcome>();

  private readonly way = signal<SigningWay | undefined>(undefined);
  /** What waits for the user's word in PayControl. */
  private transactionId = '';
  private isSending = false;
  private hasLeft = false;
  /** A PayControl transaction ran out of time, which the user may have confirmed in the last moment. */
  private isUncertain = false;
  private polling?: Subscription;

  constructor(
    private readonly signingService: Pick<
      SigningService,
      'signDocument' | 'areSigned' | 'getPaycontrolTransactionStatus' | 'payControlDeclineTransaction'
    >,
    private readonly documents: DocumentIdsGroup,
    readonly title: string,
    readonly subject?: SigningSubject,
  ) {}

  offer(ways: readonly SigningWay[]): void {
    if (this.hasLeft) {
      return;
    }
    this.ways.set(ways);
    if (ways.length === 1 && SecuritySettings.Instance.AutosubmitOneLibrary) {
      this.choose(ways[0]);
    }
  }

  choose(way: SigningWay): void {
    this.way.set(way);
    this.ways.set(undefined);
    this.begin();
  }

  /** Asks the bank for a code or a PayControl transaction, again if need be: nothing of an earlier one goes out. */
  begin(): void {
    this.polling?.unsubscribe();
    this.send(this.way()!.certificate.toSecurityModel()!);
  }

  submit(): void {
    const form = this.SecurityForm();
    if (form?.checkValid()) {
      this.send(form.toModel()!);
    } else {
      form?.markAsTouched();
    }
  }

  /** The user doesn't want to sign any more. An answer that is on its way still counts, and so does PayControl. */
  leave(): void {
    this.hasLeft = true;
    const form: unknown = this.SecurityForm();
    if (this.isSending) {
      return;
    }
    if (!(form instanceof PayControlCodeForm)) {
      this.end('cancelled');
    } else if (!form.timer.IsLive || !SigningSettings.Instance.Base.offPayControlCancelDocument) {
      this.end('unknown');
    }
  }

  /**
   * The user takes back what waits in PayControl; false when nothing does. It ends as the bank says then, since the
   * user may have confirmed it just before.
   */
  decline(): boolean {
    const form: unknown = this.SecurityForm();
    if (!(form instanceof PayControlCodeForm) || !form.timer.IsLive) {
      return false;
    }
    form.Loading = true;
    this.polling?.unsubscribe();
    const [documentId] = this.documents.Ids;
    const declined = this.signingService.payControlDeclineTransaction(this.way()!.certificate.Id, documentId);
    let looks = 3;
    this.polling = declined
      .pipe(
        ignoreElements(),
        catchError(() => EMPTY),
        endWith(undefined),
        switchMap(() => this.watch(() => --looks > 0)),
      )
      .subscribe((status) =>
        status === 'EXPIRED'
          ? this.fail(ErrorModel.create('Операция ещё ждёт Вашего решения. Отклоните её в PayControl.'))
          : this.decide(status),
      );
    return true;
  }

  end(outcome: SigningOutcome): void {
    this.polling?.unsubscribe();
    this.outcome.next(outcome === 'cancelled' && this.isUncertain ? 'unknown' : outcome);
    this.outcome.complete();
  }

  fail(error: unknown): void {
    this.outcome.error(error);
  }

  private send(model: SecurityModel): void {
    if (this.isSending) {
      return;
    }
    const { documents } = this;
    this.setSending(true);
    this.signingService
      .signDocument({ ...this.way()!, documents, model, hasLeft: () => this.hasLeft })
      .subscribe({
        next: () => {
          this.setSending(false);
          this.proceed(model);
        },
        error: (error) => this.fail(error),
        // A request that was dropped may have reached the bank.
        complete: () => this.isSending && this.end('unknown'),
      });
  }

  private proceed(model: SecurityModel): void {
    if (model.Success) {
      this.end('signed');
    } else if (model instanceof PayControlSecurityModel && !model.Input) {
      this.follow(model);
    } else if (model instanceof PayControlSecurityModel) {
      // The offline code wasn't taken, and the transaction goes on waiting.
      model.ErrorText ||= SecuritySettings.Instance.Sms.CodeErrorMessage;
      this.SecurityForm()?.fromModel(model);
    } else if (this.hasLeft || model instanceof CryptoSecurityModel) {
      this.end('cancelled');
    } else if (model.Input && model.ErrorText) {
      this.SecurityForm()?.fromModel(model);
    } else {
      // The bank waits for a code: the first, or another one after a right one.
      const form = createSecurityForm(model);
      this.SecurityForm.set(form);
      if (!form) {
        this.fail(ErrorModel.create('Банк не принял подпись. Выберите другой способ подписи.'));
      }
    }
  }

  /** Waits for the user's decision as long as the form gives them time, and looks once more after that. */
  private follow(model: PayControlSecurityModel): void {
    const id = model.TransactionId;
    if (!id) {
      this.fail(ErrorModel.create(model.ErrorText || 'Банк не передал операцию в PayControl'));
      return;
    }
    const form = new PayControlCodeForm(model);
    this.SecurityForm.set(form);
    this.transactionId = id;
    // A document whose signature is being deleted is signed all along: it tells nothing.
    const byDocuments = !SigningSettings.Instance.Base.CheckPaycontrolTransaction && !this.way()!.signature;
    this.polling = this.watch(() => form.timer.IsLive, byDocuments).subscribe((status) => {
      if (status !== 'EXPIRED') {
        this.decide(status);
      } else if (this.hasLeft) {
        this.fail(ErrorModel.create('Время на подтверждение операции истекло'));
      } else {
        this.isUncertain = true;
      }
    });
  }

  /** Asks for the user's decision as long as that makes sense; "EXPIRED" without one. */
  private watch(makesSense: () => boolean, byDocuments = false): Observable<string> {
    const { CheckPaycontrolTransactionCount: count, CheckPaycontrolTransactionDelay: delay } =
      SigningSettings.Instance.Base;
    // The count ends only the frequent looks: the user can still confirm, and the document would then be signed.
    const pauseAfter = (looks: number) =>
      byDocuments ? slowInterval : looks > count + 1 ? Math.max(delay, slowInterval) : delay;
    const look = () =>
      byDocuments
        ? this.signingService
            .areSigned(this.documents, this.way()!.certificate)
            .pipe(map((areSigned) => (areSigned ? 'SUCCEEDED' : '')))
        : this.signingService.getPaycontrolTransactionStatus(this.transactionId);
    return defer(look).pipe(
      repeat({ delay: (looks) => (makesSense() ? timer(pauseAfter(looks)) : EMPTY) }),
      first((status) => status === 'SUCCEEDED' || status === 'DECLINED', 'EXPIRED'),
    );
  }

  private decide(status: string): void {
    this.end(status === 'SUCCEEDED' ? 'signed' : 'cancelled');
  }

  private setSending(isSending: boolean): void {
    const form = this.SecurityForm();
    this.isSending = isSending;
    if (form) {
      form.Loading = isSending;
    }
  }
}
