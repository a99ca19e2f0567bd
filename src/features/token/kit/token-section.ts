import { Component, inject, signal } from '@angular/core';
import { ErrorModel } from '@/core/http';
import { CryptoLibrary } from '@/signing/certificates';
import {
  CryptoTypeCode,
  SecurityFormComponent,
  SecurityModel,
  SmsCodeFormModel,
} from '@/signing/confirmation';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';
import { CertificateRequestManager } from '../requests/certificate-request-manager';
import { DeviceManager } from '../requests/device-manager';

const Type = CryptoTypeCode.AKTIV_RUTOKEN;

@Component({
  selector: 'vn-token-section',
  imports: [Sample, SectionPage, SecurityFormComponent, UiButtonComponent],
  template: `
    <vn-section title="Токен и коды">
      <vn-sample title="На телефоне (?phone=android), PIN-код 12345678. Итог: {{ outcome() }}">
        <div class="stack">
          <vn-ui-button type="secondary" (onClick)="show(requestFirst())">Запросить сертификат</vn-ui-button>
          <vn-ui-button type="secondary" (onClick)="show(requestAgain())"
            >Перевыпустить сертификат</vn-ui-button
          >
          <vn-ui-button type="secondary" (onClick)="show(changePin())"
            >Сменить PIN-код на тот же</vn-ui-button
          >
          <vn-ui-button type="secondary" (onClick)="show(addContainer())">Добавить контейнер</vn-ui-button>
        </div>
      </vn-sample>

      <vn-sample title="Код из уведомления">
        <vn-security-form [Model]="smsForm" (submit)="outcome.set('код отправлен')" />
      </vn-sample>
    </vn-section>
  `,
})
export class TokenSection {
  protected readonly outcome = signal('');

  protected readonly smsForm = new SmsCodeFormModel(new SecurityModel(CryptoTypeCode.NOTIFY));

  private readonly requests = inject(CertificateRequestManager);
  private readonly devices = inject(DeviceManager);
  private readonly modalService = inject(ModalService);

  protected show(work: Promise<unknown>): void {
    work.then(
      (result) => this.outcome.set(result ? 'готово' : 'отменено'),
      (error) => this.modalService.showError(error),
    );
  }

  protected async requestFirst(): Promise<unknown> {
    const { draft, isDisabled, libraries } = await this.requests.setupCreateCSRModel();
    const library = libraries.find((one) => one.Type === Type);
    if (isDisabled || !library) {
      throw ErrorModel.create('Сейчас запросить сертификат нельзя');
    }
    const [Device] = await this.requests.setupCSRForm(Type);
    return this.requests.createCSR({ ...draft, CryptoId: library.LibId, Type, Device });
  }

  protected async requestAgain(): Promise<unknown> {
    const { certificates } = await this.requests.setupRegenerateCSRModel();
    const due = certificates.find(({ RegenerateDisabled }) => !RegenerateDisabled);
    if (!due) {
      throw ErrorModel.create('Перевыпускать пока нечего');
    }
    return this.requests.createCSR(await this.requests.setupCSRFormFromCertificate(due.certificate));
  }

  protected async changePin(): Promise<unknown> {
    const [{ Id }] = await this.requests.setupCSRForm(Type);
    return this.devices.changePin({ DeviceId: Id, Type, OldPin: '12345678', NewPin: '12345678' });
  }

  protected addContainer(): Promise<unknown> {
    return this.devices.addPse(new CryptoLibrary({ typeCode: CryptoTypeCode.WEB_MESSAGE_PRO }));
  }
}
