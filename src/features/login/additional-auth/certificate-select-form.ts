import { AsyncSubject } from 'rxjs';
import { SecuritySettings } from '@/core/settings';
import { CryptoCertificate, CryptoLibrary, nameSigningWay } from '@/signing/certificates';
import { ControlModel, FormManagerBase, ImageSelectItem, SelectListControlModel } from '@/ui/forms';

/** The choice of the certificate to sign with. */
export class CertificateSelectForm extends FormManagerBase<CryptoCertificate> {
  readonly Certificates: readonly ImageSelectItem[];
  readonly Certificate: SelectListControlModel;
  /** A certificate was chosen with one tap, or by itself as the only one. */
  readonly OnSelectSingle = new AsyncSubject<true>();
  /** The name of that certificate. */
  Title = '';

  constructor(certificates: readonly CryptoCertificate[] = [], libraries: readonly CryptoLibrary[] = []) {
    super();
    this.Certificates = certificates.map(
      (certificate) =>
        new ImageSelectItem(
          certificate,
          `${certificate.SubjectName} ${nameSigningWay(certificate, libraries)}`,
        ),
    );
    this.Certificate = new SelectListControlModel('Certificate', null, this.Certificates, {
      label: 'Подпись',
      hint: 'Выберите подпись',
      required: true,
    });
    this.initialize();
    if (certificates.length === 1 && SecuritySettings.Instance.AutosubmitOneLibrary) {
      this.certificateSelected(this.Certificates[0]);
    }
  }

  certificateSelected(item: ImageSelectItem): void {
    this.setFormValue('Certificate', item);
    this.Title = item.Name;
    this.OnSelectSingle.next(true);
    this.OnSelectSingle.complete();
  }

  override toModel(): CryptoCertificate | undefined {
    return this.getFormValue<CryptoCertificate | null>('Certificate') ?? undefined;
  }

  protected override getControls(): ControlModel[] {
    return [this.Certificate];
  }
}
