import { Injectable, Injector, inject } from '@angular/core';
import { catchError, firstValueFrom, from, map, of } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { LoggerService } from '@/core/logging';
import { CabinetEntry, UnlockKind, UserCredentialsService } from '@/core/session';
import { SigningSettings } from '@/core/settings';
import { Phone } from '@/platform';
import { CryptoCertificate, CryptoLibService } from '@/signing/certificates';
import { CryptoTypeCode, SecurityModel } from '@/signing/ways';
import { PushMessagingService } from '@/user';
import { OtpPushCodeService } from '../push-codes/otp-push-code-service';
import { Diagnostics } from './diagnostics';
import { PayControlCertificateInfo } from './pay-control-certificate-info';
import { KeyAccess, PayControlPluginService } from './pay-control-plugin-service';
import { PayControlService } from './pay-control-service';

/**
 * Cares for the user's PayControl key in this phone: fetches it after a login, and offers to sign with it only while
 * it is there. What opens the key is kept with the user's credentials and goes with them.
 */
@Injectable({ providedIn: 'root' })
export class PayControlKeyManagerService {
  private readonly phone = inject(Phone);
  private readonly credentials = inject(UserCredentialsService);
  private readonly cabinetEntry = inject(CabinetEntry);
  private readonly cryptoLibService = inject(CryptoLibService);
  private readonly payControlService = inject(PayControlService);
  private readonly pluginService = inject(PayControlPluginService);
  private readonly pushMessaging = inject(PushMessagingService);
  private readonly pushCodes = inject(OtpPushCodeService);
  private readonly injector = inject(Injector);
  private readonly logger = inject(LoggerService);
  private readonly diagnostics = new Diagnostics();

  /** Only a phone holds keys. */
  get isMobile(): boolean {
    return this.phone.system !== 'web';
  }

  /** Begins to follow logins; called once, when a phone's cabinet opens for the first time. */
  start(): void {
    this.cabinetEntry.onEnter.subscribe((kind) => {
      this.checkKey(kind).catch((error) => {
        this.toggleHidePatControlCerts(true);
        this.logger.error('PayControl is not available', ErrorModel.safeCast(error).ErrorText);
      });
    });
  }

  /** What opens the user's key in this phone; nothing when there is none. */
  async getPayControlReqv(): Promise<KeyAccess | undefined> {
    const stored = await firstValueFrom(this.credentials.get());
    const { payControlKeyPassword: keyPassword, payControlUserId: userId } = stored ?? {};
    this.diagnostics.note(`получены id пользователя и пароль от ключа : ${!!keyPassword && !!userId}`);
    return keyPassword && userId ? { keyPassword, userId } : undefined;
  }

  /** Whether the key is in this phone, by what the phone itself knows. */
  async isAvailableKeyInStoreFromDevise(): Promise<boolean> {
    const access = await this.getPayControlReqv();
    const isAvailable = !!access && (await this.pluginService.checkUserKeyInStore(access));
    this.toggleHidePatControlCerts(!isAvailable);
    return isAvailable;
  }

  /** Whether the key of the certificate that the user has at the bank now is in this phone. */
  async isAvailableKeyInStoreFromDbo(certificate: PayControlCertificateInfo): Promise<boolean> {
    return this.pluginService.checkUserKeyInStore(await this.keepAccess(certificate));
  }

  /** Fetches the key from the bank. Resolves to false when the user didn't enter the code for it. */
  async onKey(): Promise<boolean> {
    this.toggleHidePatControlCerts(true);
    const certificate = await this.findCertificate();
    if (!certificate) {
      throw ErrorModel.create('У Вас нет сертификата PayControl');
    }
    const { PayControlUserId: userId } = await firstValueFrom(
      this.payControlService.getPayControlCertInfo(certificate.Id, false),
    );
    const certId = certificate.Id;
    this.pushCodes.expectNew();
    const codeType = await this.diagnostics.follow(
      firstValueFrom(this.payControlService.getPayControlKeyInfoType(certId)),
      'Получена информация о ключе PayControl',
      'Ошибка при запросе информации о ключе PayControl',
    );
    let key = '';
    let keyPassword = this.phone.device.id;
    const download = async (code: string) => {
      const request = { certId, code, codeType };
      key = await this.diagnostics.follow(
        firstValueFrom(this.payControlService.getPayControlKeyInfo(request)),
        'Ключ получен',
        'Ошибка при получении ключа:',
      );
      keyPassword = code;
    };
    this.payControlService.getPayControlUserInfo(certId);
    if (codeType !== CryptoTypeCode.NOTIFY) {
      await download(keyPassword);
    } else if (!(await this.askForCode(certId, download))) {
      return false;
    }
    const pushToken = await this.diagnostics.follow(
      this.fetchPushToken(),
      'Получен пуш-токен',
      'Ошибка при получении пуш-токена:',
    );
    await this.diagnostics.follow(
      this.pluginService.keyRegSilent(key, keyPassword, pushToken),
      'Успешная регистрация ключа',
      'Ошибка при регистрации ключа',
    );
    await this.setPayControlReqv({ keyPassword, userId });
    this.toggleHidePatControlCerts(false);
    return true;
  }

  async removeUserKey(): Promise<void> {
    await this.forgetAfter(this.pluginService.removeUserKey(await this.requireAccess()));
  }

  /** Removes the keys of everybody who used this phone. */
  async removeAllKeys(): Promise<void> {
    const access = await this.getPayControlReqv();
    await this.forgetAfter(this.pluginService.deleteAllKeys(access?.keyPassword ?? this.phone.device.id));
  }

  /** No key in this phone gets notices any more, so signing doesn't offer PayControl. */
  async unsubscribePush(): Promise<void> {
    const { keyPassword } = await this.requireAccess();
    await this.diagnostics.follow(
      this.pluginService.unsubscribePush(keyPassword),
      'Отписка от пушей',
      'Ошибка при отписке от пушей:',
    );
    this.toggleHidePatControlCerts(true);
  }

  /** The user's own key gets no notices any more. */
  async unsubscribeActivePush(): Promise<void> {
    await this.pluginService.unsubscribeUserPush(await this.requireAccess());
  }

  /** Whether signing offers PayControl. */
  toggleHidePatControlCerts(hidePaycontrolSerts: boolean): void {
    SigningSettings.setOptions({ base: { hidePaycontrolSerts } });
  }

  /** The key's notices are addressed by the token; whether the phone may show them is up to the user. */
  private async fetchPushToken(): Promise<string> {
    await firstValueFrom(this.pushMessaging.initPermission());
    return this.phone.push.token();
  }

  private async requireAccess(): Promise<KeyAccess> {
    const access = await this.getPayControlReqv();
    if (!access) {
      throw ErrorModel.create('Ключ не привязан в ДБО');
    }
    return access;
  }

  private async forgetAfter(removal: Promise<void>): Promise<void> {
    await this.diagnostics.follow(removal, 'Ключи удалены', 'Ошибка при удалении ключей из хранилища:');
    this.toggleHidePatControlCerts(true);
    await this.setPayControlReqv(undefined);
  }

  /** The code that the user gets opens the key from then on. Delivers false when the user gave up. */
  private async askForCode(certId: string, download: (code: string) => Promise<void>): Promise<boolean> {
    const { CodeDialogService } = await import('../confirmation/code-dialog-service');
    const createModel = () =>
      Object.assign(new SecurityModel(CryptoTypeCode.NOTIFY), {
        Message: 'Введите код активации ключа PayControl, отправленный вам по СМС или в виде PUSH',
      });
    const answer = this.injector.get(CodeDialogService).ask({
      title: 'Подтверждение',
      model: createModel(),
      check: (model) =>
        from(download(model.Input ?? '')).pipe(
          map(() => true),
          catchError((error) => {
            if (ErrorModel.safeCast(error).IsUnanswered) {
              throw error;
            }
            model.ErrorText = 'Введён неверный пароль';
            return of(false);
          }),
        ),
      renew: () => this.payControlService.getPayControlKeyInfoType(certId).pipe(map(createModel)),
    });
    return firstValueFrom(answer);
  }

  private checkKey(kind: UnlockKind): Promise<unknown> {
    if (kind === 'return') {
      return this.isAvailableKeyInStoreFromDevise();
    }
    return kind === 'newPin' ? this.fromLogin() : this.fromPin();
  }

  private async fromLogin(): Promise<void> {
    const access = await this.initialzeOnline();
    if (!access) {
      this.toggleHidePatControlCerts(true);
    } else if (await this.pluginService.checkUserKeyInStore(access)) {
      this.diagnostics.note('Будет использован зарегистрированный ранее ключ');
      this.toggleHidePatControlCerts(false);
    } else {
      await this.diagnostics.follow(
        this.onKey(),
        'PayControl был переинициализирован',
        'При переинициализации ключа произошла ошибка:',
      );
    }
  }

  private async fromPin(): Promise<void> {
    await this.isAvailableKeyInStoreFromDevise();
    // The phone has said whether the key is here, whatever becomes of this.
    const certificate = await this.findCertificate().catch(() => undefined);
    if (certificate) {
      this.payControlService.getPayControlUserInfo(certificate.Id);
    }
  }

  /** What opens the key of the certificate that the user has at the bank now. */
  private async initialzeOnline(): Promise<KeyAccess | undefined> {
    const certificate = await this.findCertificate();
    if (!certificate) {
      await this.setPayControlReqv(undefined);
      return undefined;
    }
    this.diagnostics.note('У данного пользователя в ДБО есть ключ пейконтрола');
    return this.keepAccess(
      await firstValueFrom(this.payControlService.getPayControlCertInfo(certificate.Id, false)),
    );
  }

  /** Brings what is stored in line with the bank's certificate. A key that is the same keeps its password. */
  private async keepAccess({ PayControlUserId: userId }: PayControlCertificateInfo): Promise<KeyAccess> {
    this.diagnostics.note('Получили информацию о пользователе PayControl');
    const stored = await this.getPayControlReqv();
    if (stored?.userId === userId) {
      return stored;
    }
    const access = { keyPassword: this.phone.device.id, userId };
    await this.setPayControlReqv(access);
    return access;
  }

  private async findCertificate(): Promise<CryptoCertificate | undefined> {
    const certificates = await firstValueFrom(this.cryptoLibService.getCryptoServicesList(true));
    return certificates.find(({ CryptoTypeCode: type }) => type === CryptoTypeCode.PAYCONTROL);
  }

  private async setPayControlReqv(access: KeyAccess | undefined): Promise<void> {
    await firstValueFrom(
      this.credentials.update({
        payControlKeyPassword: access?.keyPassword,
        payControlUserId: access?.userId,
      }),
    );
  }
}
