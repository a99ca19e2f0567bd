import { Component, computed, input } from '@angular/core';
import { CryptoCertificate } from '@/signing/certificates';
import { EmptyListComponent } from '@/ui/kit';
import { describeState } from './certificate-state';

@Component({
  selector: 'certificates-list',
  imports: [EmptyListComponent],
  template: `
    <h2 class="stack__title">Сертификаты</h2>
    @for (row of rows(); track row.certificate.Id) {
      <article class="card card_pad">
        <dl>
          @if (row.certificate.ValidToString) {
            <div class="requisites__row">
              <dt class="requisites__cell_title">Срок действия</dt>
              <dd>До {{ row.certificate.ValidToString }}</dd>
            </div>
          }
          <div class="requisites__row">
            <dt class="requisites__cell_title">Криптобиблиотека</dt>
            <dd>{{ row.certificate.CryptoTypeCode }}</dd>
          </div>
          <div class="requisites__row">
            <dt class="requisites__cell_title">Имя</dt>
            <dd>{{ row.certificate.SubjectName }}</dd>
          </div>
        </dl>
        <p class="requisites__row">
          <span class="tag" [class]="row.state.tag">{{ row.state.text }}</span>
        </p>
      </article>
    } @empty {
      <div class="card"><empty-list icon="key" title="У вас пока нет сертификата" /></div>
    }
  `,
  host: { class: 'stack' },
})
export class CertificatesListComponent {
  readonly Certificates = input.required<readonly CryptoCertificate[]>();

  protected readonly rows = computed(() =>
    this.Certificates().map((certificate) => ({ certificate, state: describeState(certificate) })),
  );
}
