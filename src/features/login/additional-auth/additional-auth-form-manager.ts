import { Injectable, inject, isDevMode } from '@angular/core';
import { EMPTY, Observable, defer, filter, finalize, map, of, switchMap, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CryptoLibService } from '@/signing/certificates';
import { SecurityModel, createSecurityForm, isDeviceType } from '@/signing/confirmation';
import { AdditionalAuthService } from './additional-auth-service';
import { AdditionalAuthViewModel } from './additional-auth-view-model';

/** Runs the screen of a second factor. Whoever provides an `AdditionalAuthService` provides this beside it. */
@Injectable()
export class AdditionalAuthFormManager {
  private readonly additionalAuthService = inject(AdditionalAuthService);
  private readonly cryptoLibService = inject(CryptoLibService);

  /** Asks what the bank wants, and delivers the view model ready for it. */
  initialize(view = new AdditionalAuthViewModel()): Observable<AdditionalAuthViewModel> {
    return this.additionalAuthService.startAdditionalAuth(view.IsRestart).pipe(
      tap((model) => view.fromModel(model)),
      switchMap(({ SecurityModel: model }) =>
        isDeviceType(model.Type)
          ? this.cryptoLibService.getCryptoServicesList().pipe(map((all) => view.setupCertSelect(all)))
          : of(model.NeedUserInput ? showForm(view, model) : undefined),
      ),
      map(() => view),
    );
  }

  /** Goes on with the given way, or else the chosen certificate's: shows its form, or submits when it has none. */
  selectSecurityType(
    view: AdditionalAuthViewModel,
    given?: SecurityModel,
    force = false,
  ): Observable<AdditionalAuthViewModel> {
    return defer(() => {
      const model = given ?? view.SelectSecurityTypeForm().toModel()?.toSecurityModel();
      if (!model || view.Loading || (!force && !view.checkValid())) {
        view.markAsTouched();
        return EMPTY;
      }
      if (!model.NeedUserInput || isDeviceType(model.Type)) {
        return this.submit(view, model);
      }
      showForm(view, model);
      return of(view);
    });
  }

  /** Delivers once the step has ended, well or badly; after a wrong code it doesn't, and the form takes the next. */
  submit(view: AdditionalAuthViewModel, extra?: unknown): Observable<AdditionalAuthViewModel> {
    return defer(() => {
      const model = view.Loading || !view.checkValid() ? undefined : view.toModel();
      if (!model) {
        view.markAsTouched();
        return EMPTY;
      }
      view.Loading = true;
      return this.additionalAuthService.additionalAuth(model, extra).pipe(
        tap({ next: () => view.reset(), error: () => view.reset() }),
        tap((verdict) => view.fromModel(verdict)),
        filter(() => view.Success || view.Failed || view.Canceled),
        map(() => view),
        finalize(() => (view.Loading = false)),
      );
    });
  }

  /** Tries the service with the first of the built-in libraries; only developers hear of a failure. */
  testCryptoAuth(): void {
    this.cryptoLibService
      .getCryptoLinkList(false)
      .pipe(switchMap(([library]) => this.additionalAuthService.getData(library)))
      .subscribe({ error: (error: unknown) => isDevMode() && console.error(error) });
  }
}

function showForm(view: AdditionalAuthViewModel, model: SecurityModel): void {
  const form = createSecurityForm(model);
  if (!form) {
    throw ErrorModel.create('Этот способ подтверждения в приложении недоступен');
  }
  view.setFormViewModel(form);
}
