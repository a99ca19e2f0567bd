import { computed, signal } from '@angular/core';
import {
  AsyncSubject,
  EMPTY,
  Observable,
  Subscription,
  catchError,
  defer,
  endWith,
  filter,
  first,
  ignoreElements,
  map,
  of,
  repeat,
  switchMap,
  take,
  takeUntil,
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
  /** What a failure leaves behind: "left" when the bank has confirmed that there is no signature. */
  outcomeOfFailure: SigningOutcome = 'unknown';

  private readonly way = signal<SigningWay | undefined>(undefined);
  /** What waits for the user's word in PayControl. */
  private transactionId = '';
  private isSending = false;
  /** The bank may be signing just now: its answer counts, also for a user who has left. */
  private maySign = false;
  /** The dialog is closed: by its user, or with the page. */
  private isClosed = false;
  /** Ends when it is known that the bank has what the user sees. Nothing is signed before. */
  private reading = new AsyncSubject<unknown>();
  /** A PayControl transaction is on its way, and nobody has heard yet that it is declined. */
  private mayBeConfirmed = false;
  /** Its time is over, but it couldn't be taken back. */
  private isOverdue = false;
  private polling?: Subscription;

  constructor(
    private readonly signingService: Pick<
      SigningService,
      | 'checkUnchanged'
      | 'signDocument'
      | 'areSigned'
      | 'getPaycontrolTransactionStatus'
      | 'payControlDeclineTransaction'
    >,
    private readonly documents: DocumentIdsGroup,
    readonly title: string,
    readonly subject?: SigningSubject,
  ) {}

  offer(ways: readonly SigningWay[]): void {
    if (this.isClosed) {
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
    const ask = () => this.send(this.way()!.certificate.toSecurityModel()!);
    if (this.mayBeConfirmed) {
      this.withdraw((isTaken) => (isTaken ? ask() : this.fail(stillWaiting())));
    } else {
      ask();
    }
  }

  submit(): void {
    const form = this.SecurityForm();
    if (form?.checkValid()) {
      this.send(form.toModel()!);
    } else {
      form?.markAsTouched();
    }
  }

  /** The user doesn't want to sign any more. What may be signed by now still counts, and so does PayControl. */
  leave(): void {
    this.isClosed = true;
    if (this.maySign) {
      return;
    }
    const isWatched = this.polling?.closed === false && !this.isOverdue;
    if (!isWatched) {
      this.end('left');
    } else if (!SigningSettings.Instance.Base.offPayControlCancelDocument) {
      this.end('unknown');
    }
  }

  /** The user takes back what waits in PayControl; false when nothing does. */
  decline(): boolean {
    if (!this.mayBeConfirmed) {
      return false;
    }
    this.withdraw((isTaken) => (isTaken ? this.end('cancelled') : this.fail(stillWaiting())));
    return true;
  }

  /** The session is over. The signature may still come: then the user has to hear of it. */
  breakOff(): void {
    if (this.mayBeConfirmed) {
      this.fail(unanswered(this.way()!));
    } else if (!this.maySign) {
      this.end('unknown');
    }
  }

  end(outcome: SigningOutcome): void {
    this.polling?.unsubscribe();
    this.outcome.next(outcome !== 'signed' && this.mayBeConfirmed ? 'unknown' : outcome);
    this.outcome.complete();
  }

  fail(error: unknown): void {
    this.polling?.unsubscribe();
    this.outcome.error(error);
  }

  private send(model: SecurityModel): void {
    if (this.isSending) {
      return;
    }
    const { documents } = this;
    const way = this.way()!;
    this.setSending(true);
    if (!model.Input) {
      this.read(way);
    }
    const signsNothing = !way.signature && asksForCode(model);
    const step = defer(() => {
      // While a token signs, the bank has nothing yet.
      this.maySign = !signsNothing && !(model instanceof CryptoSecurityModel);
      const isClosed = () => this.isClosed;
      const beginWriting = () => (this.maySign = !this.isClosed);
      return this.signingService.signDocument({ ...way, documents, model, isClosed, beginWriting });
    });
    const isRead = this.reading.pipe(filter(() => !this.isClosed));
    const answer = signsNothing ? step : isRead.pipe(switchMap(() => step));
    answer.subscribe({
      next: () => {
        this.setSending(false);
        this.proceed(model);
      },
      error: (error) => this.failUnlessChanged(error),
      // A request that was dropped may have reached the bank. What drops it also closes the messages: this one comes after.
      complete: () => this.isSending && queueMicrotask(() => this.failUnlessChanged(unanswered(way))),
    });
  }

  /** Begins to read the documents anew; a signature that is to be deleted needs no reading. */
  private read({ signature }: SigningWay): void {
    this.reading = new AsyncSubject();
    this.reading.subscribe({ error: (error) => this.fail(error) });
    const reading = signature ? of(undefined) : this.signingService.checkUnchanged(this.documents);
    reading.subscribe(this.reading);
  }

  /** The bank also refuses what has changed or is deleted. The reading says it better, and fails by itself. */
  private failUnlessChanged(error: unknown): void {
    this.reading.subscribe({ complete: () => this.fail(error), error: () => undefined });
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
    } else if (this.isClosed || model instanceof CryptoSecurityModel) {
      // Without a PIN, too: a page that is left closes that question first, and only then this dialog.
      this.end('left');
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

  /** Waits for the user's decision as long as the form gives them time. */
  private follow(model: PayControlSecurityModel): void {
    const id = model.TransactionId;
    if (!id) {
      this.fail(ErrorModel.create(model.ErrorText || 'Банк не передал операцию в PayControl'));
      return;
    }
    const form = new PayControlCodeForm(model);
    this.SecurityForm.set(form);
    this.transactionId = id;
    this.mayBeConfirmed = true;
    this.isOverdue = false;
    this.polling = this.watch()
      .pipe(takeUntil(form.timer.OnEnd), first(isDecision, ''))
      .subscribe((status) => (status ? this.decide(status) : this.runOut()));
  }

  private runOut(): void {
    if (!this.isClosed) {
      this.takeBackOverdue();
      return;
    }
    // The bank takes back by document: that would be a newer question, if the user has begun anew and so ended this one.
    this.polling = this.watchTransaction()
      .pipe(take(1))
      .subscribe((status) => (isDecision(status) ? this.decide(status) : this.takeBackOverdue()));
  }

  /** What goes on waiting after its time would sign the document unnoticed. */
  private takeBackOverdue(): void {
    this.withdraw((isTaken) => {
      if (this.isClosed) {
        this.outcomeOfFailure = isTaken ? 'left' : 'unknown';
        this.fail(isTaken ? ErrorModel.create('Время на подтверждение операции истекло') : stillWaiting());
      } else if (!isTaken) {
        this.isOverdue = true;
        this.polling = this.watch()
          .pipe(first(isDecision))
          .subscribe((status) => this.decide(status));
      }
    });
  }

  /**
   * Takes back what waits in PayControl, and tells whether the bank confirms that. The user may have been faster: then
   * the signing ends as signed.
   */
  private withdraw(goOn: (isTaken: boolean) => void): void {
    const { certificate, signature } = this.way()!;
    const form = this.SecurityForm()!;
    const [documentId] = this.documents.Ids;
    this.polling?.unsubscribe();
    form.Loading = true;
    this.polling = this.signingService
      .payControlDeclineTransaction(certificate.Id, documentId)
      .pipe(
        ignoreElements(),
        catchError(() => EMPTY),
        endWith(undefined),
        switchMap(() => this.watchTransaction().pipe(take(3), first(isDecision, ''))),
        switchMap((status) => (status || signature ? of(status) : this.areSigned())),
      )
      .subscribe((status) => {
        form.Loading = false;
        this.mayBeConfirmed = status !== 'DECLINED';
        if (status === 'SUCCEEDED') {
          this.end('signed');
        } else {
          goOn(!this.mayBeConfirmed);
        }
      });
  }

  /** What the bank says of the user's decision, again and again. */
  private watch(): Observable<string> {
    // A document whose signature is being deleted is signed all along: it tells nothing.
    if (SigningSettings.Instance.Base.CheckPaycontrolTransaction || this.way()!.signature) {
      return this.watchTransaction();
    }
    return this.areSigned().pipe(repeat({ delay: slowInterval }));
  }

  private watchTransaction(): Observable<string> {
    const { CheckPaycontrolTransactionCount: count, CheckPaycontrolTransactionDelay: delay } =
      SigningSettings.Instance.Base;
    return defer(() => this.signingService.getPaycontrolTransactionStatus(this.transactionId)).pipe(
      // The count ends only the frequent looks: the user can still confirm, and the document would then be signed.
      repeat({ delay: (looks) => timer(looks > count + 1 ? Math.max(delay, slowInterval) : delay) }),
    );
  }

  private areSigned(): Observable<string> {
    return defer(() => this.signingService.areSigned(this.documents, this.way()!.certificate)).pipe(
      map((areSigned) => (areSigned ? 'SUCCEEDED' : '')),
    );
  }

  private decide(status: string): void {
    this.mayBeConfirmed = false;
    // Who has left may be signing the document elsewhere: then the bank has declined only the earlier question.
    const outcome = this.isClosed ? 'left' : 'cancelled';
    this.end(status === 'SUCCEEDED' ? 'signed' : outcome);
  }

  private setSending(isSending: boolean): void {
    const form = this.SecurityForm();
    this.isSending = isSending;
    this.maySign = false;
    if (form) {
      form.Loading = isSending;
    }
  }
}

/** This step only makes the bank send a code. */
function asksForCode(model: SecurityModel): boolean {
  const isCodeMissing = model.NeedUserInput && !model.Input;
  return isCodeMissing && !(model instanceof CryptoSecurityModel || model instanceof PayControlSecurityModel);
}

function isDecision(status: string): boolean {
  return status === 'SUCCEEDED' || status === 'DECLINED';
}

function unanswered({ signature }: SigningWay): ErrorModel {
  const status = 'Подписан ли документ, покажет его статус у компании, для которой Вы его подписывали.';
  return new ErrorModel().explainUnanswered(
    // Who wanted the signature deleted mustn't send what still has it.
    signature ? status : `${status} Если подписан, его осталось только отправить.`,
  );
}

function stillWaiting(): ErrorModel {
  return ErrorModel.create('Операция ещё ждёт Вашего решения. Отклоните её в PayControl.');
}
