import { Injectable, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import {
  AsyncSubject,
  Observable,
  catchError,
  defaultIfEmpty,
  delay,
  filter,
  finalize,
  forkJoin,
  map,
  of,
  switchMap,
  takeUntil,
} from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel, isUserBlocked } from '@/core/http';
import { SigningSettings } from '@/core/settings';
import { asList, ifItComesSoon } from '@/core/utilities';
import {
  DocumentIdsGroup,
  DocumentReference,
  SignDocumentService,
  SigningOptions,
  SigningOutcome,
} from '@/documents';
import { CryptoCertificate, CryptoLibService, CryptoLibrary, nameSigningWay } from '@/signing/certificates';
import { CryptoTypeCode } from '@/signing/confirmation';
import { OtpPushCodeService } from '@/signing/push-codes';
import { isPayControlOpen } from '@/signing/ways';
import { ModalService } from '@/ui/dialogs';
import { SigningComponent } from './signing';
import { SigningFormModel, SigningWay } from './signing-form-model';
import { SigningService } from './signing-service';
import { describeSubject } from './signing-subject';

/** The user's certificates, and the libraries that name them. */
type Offered = [CryptoCertificate[], CryptoLibrary[]];

/** Lets the user sign documents, or take a signature back. */
@Injectable({ providedIn: 'root' })
export class SigningFlowService extends SignDocumentService {
  private readonly modalService = inject(ModalService);
  private readonly signingService = inject(SigningService);
  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly pushCodes = inject(OtpPushCodeService);
  private readonly events = inject(GlobalEventService);

  /** Tells when the dialog that is open now has closed. */
  private closing?: AsyncSubject<void>;
  /** Counts the pages that the user opens: the same address may be another visit, with another document. */
  private visit = 0;

  constructor() {
    super();
    const router = inject(Router);
    router.events
      .pipe(
        filter((event) => event instanceof NavigationStart),
        filter(() => !isPayControlOpen(router)),
      )
      .subscribe(() => this.visit++);
  }

  /** An open dialog is never replaced, or its code would sign another document: a second signing waits for its turn. */
  openSigning(
    documents: DocumentReference | readonly DocumentReference[],
    options: SigningOptions = {},
  ): Observable<SigningOutcome> {
    if (!this.closing) {
      return this.open(documents, options);
    }
    return this.closing.pipe(
      // A logout closes the dialog too, and is heard of only afterwards.
      delay(0),
      takeUntil(this.events.onLeave()),
      switchMap(() => this.openSigning(documents, options)),
      defaultIfEmpty<SigningOutcome, SigningOutcome>('unknown'),
    );
  }

  canSign(document?: DocumentReference): Observable<boolean> {
    const certificates = document
      ? this.signingService.getAvailableCertificates(document)
      : this.cryptoLibService.getCryptoServicesList(false, { isQuiet: true });
    return certificates.pipe(
      map((all) => all.some(isOffered)),
      catchError(() => of(true)),
    );
  }

  private open(
    documents: DocumentReference | readonly DocumentReference[],
    { deleteSignature = false, title, subject, unanswered, allowedSerials }: SigningOptions,
  ): Observable<SigningOutcome> {
    const signed = asList(documents);
    const { visit } = this;
    const [group] = DocumentIdsGroup.create(signed);
    const model = new SigningFormModel(
      this.signingService,
      group,
      title ?? (deleteSignature ? 'Удаление подписи' : 'Подтверждение операции'),
      describeSubject(subject ? [subject] : signed),
    );
    const container = this.modalService.show(
      SigningComponent,
      { model },
      {
        offOverlayClose: true,
        // The user may lock the app to look up the code. But PayControl needs the place when its page opens, and leaves
        // it only with a decision: otherwise the document would go on waiting unseen.
        offCloseAll: () => !model.usesPayControl(),
        hideClose: model.usesPayControl,
      },
    );
    this.pushCodes.expectNew();
    const closing = (this.closing = new AsyncSubject<void>());
    container.onDestroy.subscribe(() => {
      this.closing = undefined;
      model.leave();
      closing.next();
      closing.complete();
    });

    const certificates = this.getCertificates(allowedSerials);
    const ways = deleteSignature
      ? this.getWaysToDelete(certificates, group.Ids[0])
      : this.getWays(certificates);
    // The bank hasn't been asked for a signature yet, so there is none.
    const giveUp = (error: unknown, title?: string) => {
      this.explain(error, title);
      model.end('cancelled');
    };
    const noWay = deleteSignature ? 'Нет прав на удаления подписи' : 'У Вас нет доступных способов подписи';
    ways.subscribe({
      next: (offered) => (offered.length > 0 ? model.offer(offered) : giveUp(ErrorModel.create(noWay))),
      error: (error) => giveUp(error, 'Не удалось загрузить способы подписи'),
    });
    const session = this.events.onUnauthorize().subscribe(() => model.breakOff());
    model.outcome.pipe(finalize(() => session.unsubscribe())).subscribe({
      next: () => container.close(),
      error: (error) => {
        container.close();
        // Who has left the page hears only what became of the document: they may have signed it elsewhere since.
        if (model.outcomeOfFailure !== 'left' || this.visit === visit) {
          this.explain(unanswered ? ErrorModel.safeCast(error).explainUnanswered(unanswered) : error);
        }
      },
    });
    return model.outcome.pipe(
      catchError(() => of(model.outcomeOfFailure)),
      // A logout closes the dialog first, and then the page.
      delay(0),
      // Who closes only the dialog gives up.
      map((outcome) => (outcome === 'left' && this.visit === visit ? 'cancelled' : outcome)),
    );
  }

  private getWays(offered: Observable<Offered>): Observable<SigningWay[]> {
    return offered.pipe(
      map(([certificates, libraries]) =>
        certificates.map((certificate) => ({
          certificate,
          caption: nameSigningWay(certificate, libraries),
        })),
      ),
    );
  }

  /** The user can take back only signatures of their own. */
  private getWaysToDelete(offered: Observable<Offered>, documentId: string): Observable<SigningWay[]> {
    return forkJoin([offered, this.signingService.getSigns(documentId)]).pipe(
      map(([[certificates, libraries], signatures]) =>
        signatures.flatMap((signature) =>
          certificates
            .filter((certificate) => signature.isMadeWith(certificate))
            .slice(0, 1)
            .map((certificate) => ({
              certificate,
              signature,
              caption: nameSigningWay(certificate, libraries),
            })),
        ),
      ),
    );
  }

  private getCertificates(serials?: readonly string[]): Observable<Offered> {
    const isAllowed = ({ Serial }: CryptoCertificate) => !serials || serials.includes(Serial);
    return forkJoin([
      this.cryptoLibService
        .getCryptoServicesList()
        .pipe(map((certificates) => certificates.filter(isOffered).filter(isAllowed))),
      // Without them the certificates name the ways themselves.
      ifItComesSoon(this.cryptoLibService.getCryptoLinkList()).pipe(map(asList)),
    ]);
  }

  /** A user whom the bank has blocked is logged out, and reads why at the login page. */
  private explain(error: unknown, title?: string): void {
    if (error instanceof ErrorModel && isUserBlocked(error.ErrorCode)) {
      this.modalService.showErrorAfterLogout(error);
      this.events.unauthorizationEvent();
    } else {
      this.modalService.showError(error, title);
    }
  }
}

function isOffered(certificate: CryptoCertificate): boolean {
  const isHidden =
    certificate.CryptoTypeCode === CryptoTypeCode.PAYCONTROL &&
    SigningSettings.Instance.Base.HidePaycontrolSerts;
  return !isHidden && certificate.toSecurityModel() !== undefined;
}
