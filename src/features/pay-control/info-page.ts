/*
 * Finds the user's PayControl certificate and sends the bank requests to turn it on, turn it off
 * or renew it. What findCertificate returns feeds data, from which the certificate signals derive.
 * A signed request records its mode and fires requestSent, which reloads data on a timer until
 * isGranted sees the result. Beside this, SwitchPush shows whether this phone holds the key: the
 * user's changes go through togglePush to the key manager, and corrections made by the code go
 * through setSilently.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { Subject, firstValueFrom, from, switchMap, take, takeWhile, timer } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { DocumentActionService, DocumentIdentity, DocumentType, saysYes } from '@/documents';
import { HistoryListOptions, HistoryService } from '@/history';
import { SimpleCorporateHistoryListComponent } from '@/history/views';
import { CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode } from '@/signing/confirmation';
import {
  PayControlCertificateInfo,
  PayControlKeyManagerService,
  PayControlRequest,
  PayControlRequestFactory,
  PayControlService,
} from '@/signing/pay-control';
import { ContentMenuComponent, ModalService } from '@/ui/dialogs';
import { SwitchControlModel, SwitchKind, SwitchToggleControlComponent } from '@/ui/forms';
import { ActionButtonModel, DateFormatPipe, EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, LoaderComponent, PageComponent } from '@/ui/shell';
import { CompanyData } from '@/user';

type Mode = 'on' | 'off' | 'renew';

/** With which document the user asks the bank for it. */
const requests: Readonly<Record<Mode, { name: PayControlRequest; kind: DocumentType }>> = {
  on: { name: 'paycontrol_on', kind: 'request_paycontrol_on' },
  off: { name: 'paycontrol_off', kind: 'request_paycontrol_off' },
  renew: { name: 'paycontrol_renew', kind: 'cert_renew_paycontrol' },
};

/** Milliseconds after a request until the page first looks whether the bank has granted it, and between later looks. */
const firstLook = 4000;
const lookInterval = 8000;
/**
 * The looks come 4, 12, 20 seconds after the request and so on; the ninth and last is at 4 + 8 × 8
 * = 68 seconds.
 */
const mostLooks = 9;

/** The user's PayControl certificate: whether this phone has its key, and what can be asked of the bank. */
@Component({
  selector: 'vn-pay-control-info-page',
  imports: [
    ContentMenuComponent,
    DateFormatPipe,
    EmptyListComponent,
    LoadedComponent,
    LoaderComponent,
    PageComponent,
    SimpleCorporateHistoryListComponent,
    SwitchToggleControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './info-page.html',
})
export class PayControlInfoPage {
  protected readonly data = new CompanyData({ load: () => from(this.findCertificate()) });
  /**
   * Undefined both before the first answer and when the user has no such certificate; data itself
   * tells the two apart.
   */
  protected readonly PayControl = computed(() => this.data.value()?.info);
  protected readonly isRequesting = signal(false);
  /** What the user has asked for since the page opened. */
  protected readonly LastMode = signal<Mode | undefined>(undefined);
  protected readonly SwitchLoading = signal(false);
  protected readonly SwitchPush = new SwitchControlModel('TouchIdEnabled', false, {
    type: SwitchKind.Reverse,
    label: 'Пуш-уведомления',
  });
  /** The certificate as the user thinks of it: one that is being given back is gone. */
  protected readonly certificate = computed(() =>
    this.LastMode() === 'off' ? undefined : this.PayControl(),
  );
  /** All that the user has asked for. */
  protected readonly history: Partial<HistoryListOptions> = {
    docParams: Object.values(requests).map(({ kind }) => new DocumentIdentity('qorsaul', kind)),
    captionForEmptyList: 'Заявок пока нет',
    withoutFilter: true,
  };
  protected readonly actions = [
    new ActionButtonModel('about', 'О ключе'),
    new ActionButtonModel('renew', 'Обновить'),
    new ActionButtonModel('off', 'Отключить'),
  ];

  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly payControlService = inject(PayControlService);
  private readonly keyManager = inject(PayControlKeyManagerService);
  private readonly requestFactory = inject(PayControlRequestFactory);
  private readonly documentActions = inject(DocumentActionService);
  private readonly historyService = inject(HistoryService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly requestSent = new Subject<void>();
  /**
   * Set by findCertificate and used for the address of the page about the key; empty until a
   * certificate has been found.
   */
  private certificateId = '';

  constructor() {
    this.SwitchPush.ValueChanges.pipe(takeUntilDestroyed()).subscribe((isOn) => void this.togglePush(!!isOn));
    // A new request replaces the timer of the one before, so only the latest is watched. The check
    // runs before each reload, so a tick that finds the request granted ends the looks without
    // loading again. After a renewal isGranted stays false, and the looks run to their full number
    // unless the page closes or another request is sent.
    this.requestSent
      .pipe(
        switchMap(() =>
          timer(firstLook, lookInterval).pipe(
            take(mostLooks),
            takeWhile(() => !this.isGranted()),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.data.load());
  }

  /**
   * Whatever isn't 'about' is taken for a Mode without a check and used as a key of requests, so a
   * new action needs either a branch here or an entry there.
   */
  protected run(action: string): void {
    if (action === 'about') {
      void this.navigation.navigateForward(['/cabinet/settings/pay-control/about', this.certificateId]);
    } else {
      void this.requestPayControl(action as Mode);
    }
  }

  /** Makes the request, and lets the user sign it. */
  protected async requestPayControl(mode: Mode): Promise<void> {
    if (this.isRequesting()) {
      return;
    }
    const { kind, name } = requests[mode];
    this.isRequesting.set(true);
    try {
      const Id = await firstValueFrom(this.payControlService.requestPayControl(name));
      // The flag covers only the making of the request. It goes down before signing, which waits
      // for the user.
      this.isRequesting.set(false);
      // The Id from the service ties the model to the request just made, so that this one is
      // signed.
      const request = Object.assign(this.requestFactory.createModel(kind), { Id });
      if (await saysYes(this.documentActions.signAndSendDocument(request))) {
        // LastMode tells isGranted which result to wait for. The key is removed last, so that a
        // slow removal doesn't delay the looks. When the user doesn't sign, none of this happens
        // and the page stays as it was.
        this.LastMode.set(mode);
        this.requestSent.next();
        await this.forgetKey();
      }
    } catch (error) {
      // Needed here as well, because a failure in making the request skips the reset above; left
      // up, the flag would block further requests.
      this.isRequesting.set(false);
      // The bank may have the request even though no answer came, so the history below is told to
      // refresh and the message points to it.
      this.historyService.toDocumentListChange(kind);
      this.modalService.showError(
        ErrorModel.safeCast(error).explainUnanswered('Принята ли заявка, покажет «История заявок» ниже.'),
      );
    }
  }

  /** The key of a certificate that ends is of no use any more. */
  private async forgetKey(): Promise<void> {
    if (this.SwitchPush.getValue()) {
      this.SwitchPush.setSilently(false);
      // A failed removal is swallowed, since otherwise the caller would report an error for a
      // request that has already been sent.
      await this.keyManager.removeUserKey().catch(() => undefined);
    }
  }

  private async togglePush(isOn: boolean): Promise<void> {
    if (!this.keyManager.isMobile) {
      this.SwitchPush.setSilently(false);
      this.modalService.showInfo('Только с мобильного устройства');
      return;
    }
    this.SwitchLoading.set(true);
    try {
      if (!isOn) {
        await this.keyManager.removeUserKey();
        this.modalService.showInfo('Пуш-уведомления отключены');
      } else if (await this.keyManager.onKey()) {
        this.modalService.showInfo('Пуш-уведомления активированы');
      } else {
        // onKey can end without a key and without an error; the switch then goes back with no
        // message.
        this.SwitchPush.setSilently(false);
      }
    } catch (error) {
      // Returns the switch to its state before the tap: a failed activation puts it back to off, a
      // failed removal to on.
      this.SwitchPush.setSilently(!isOn);
      // Only a failed activation shows the error's own text; a failed removal, or an error of
      // another kind, gets the general words.
      const text = isOn && error instanceof ErrorModel ? error.ErrorText : '';
      this.modalService.showInfo(text || `Ошибка при ${isOn ? 'активации' : 'отключении'} пуш-уведомлений`);
      if (!isOn) {
        // The key may be gone all the same.
        this.data.load();
      }
    }
    this.SwitchLoading.set(false);
  }

  private async findCertificate(): Promise<{ info?: PayControlCertificateInfo }> {
    const certificates = await firstValueFrom(this.cryptoLibService.getCryptoServicesList(true));
    const certificate = certificates.find(({ CryptoTypeCode: type }) => type === CryptoTypeCode.PAYCONTROL);
    if (!certificate) {
      // An empty object and not undefined, so that data holds a value and an absent certificate
      // counts as a finished load.
      return {};
    }
    this.certificateId = certificate.Id;
    const info = await firstValueFrom(this.payControlService.getPayControlCertInfo(certificate.Id, false));
    if (this.keyManager.isMobile) {
      // Awaited before returning, so the switch already agrees with the phone's store when the
      // page receives the certificate.
      this.SwitchPush.setSilently(await this.keyManager.isAvailableKeyInStoreFromDbo(info));
    }
    return { info };
  }

  /**
   * Turning on is granted once a certificate appears, turning off once it is gone; for a renewal
   * its presence tells nothing. PayControl is used and not certificate, because the latter is
   * undefined as soon as the mode is 'off' and would end the looks before the bank has acted.
   */
  private isGranted(): boolean {
    switch (this.LastMode()) {
      case 'on':
        return !!this.PayControl();
      case 'off':
        return !this.PayControl();
      default:
        return false;
    }
  }
}
