import { signal } from '@angular/core';
import { CryptoCertificate } from '@/signing/certificates';
import { SecurityFormBase } from '@/signing/confirmation';
import { FormManagerBase } from '@/ui/forms';
import { AdditionalAuthModel } from './additional-auth-service';
import { CertificateSelectForm } from './certificate-select-form';

/** What the screen of a second factor shows: the choice of a certificate, the form for a code, or both. */
export class AdditionalAuthViewModel extends FormManagerBase<AdditionalAuthModel> {
  readonly SelectSecurityTypeForm = signal(new CertificateSelectForm());
  readonly SecurityForm = signal<SecurityFormBase | undefined>(undefined);
  /** The next start asks the bank to begin anew. */
  IsRestart = false;

  private readonly received = signal<AdditionalAuthModel | undefined>(undefined);

  constructor() {
    super();
    this.initialize();
  }

  get Success(): boolean {
    return !!this.received()?.Success;
  }

  get Canceled(): boolean {
    return !!this.received()?.Canceled;
  }

  /** No attempts are left. A right code that took the last one hasn't failed. */
  get Failed(): boolean {
    return !this.Success && this.received()?.SecurityModel.LeftAttempts === 0;
  }

  setupCertSelect(certificates: readonly CryptoCertificate[]): void {
    const select = new CertificateSelectForm(certificates);
    const model = this.received();
    this.SelectSecurityTypeForm.set(select);
    if (model && !this.SecurityForm()) {
      this.SecurityForm.set(new SecurityFormBase(model.SecurityModel));
    }
    this.Form.setControl('SecurityType', select.Form);
  }

  setFormViewModel(form: SecurityFormBase): void {
    this.SecurityForm.set(form);
    this.Form.setControl('SecurityForm', form.Form);
  }

  override fromModel(model: AdditionalAuthModel): void {
    this.received.set(model);
    this.SecurityForm()?.fromModel(model.SecurityModel);
  }

  /** What the bank sent last, with what the user entered in its security model. */
  override toModel(): AdditionalAuthModel | undefined {
    const model = this.received();
    if (model) {
      this.SecurityForm()?.writeInto(model.SecurityModel);
    }
    return model;
  }

  restart(): void {
    this.SecurityForm()?.reset();
    this.IsRestart = true;
  }

  override reset(): void {
    super.reset();
    this.SelectSecurityTypeForm().reset();
    this.SecurityForm()?.reset();
  }
}
