import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController, ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { filter } from 'rxjs';
import { Phone } from '@/platform';
import {
  Diagnostics,
  PayControlDocumentManagerService,
  PayControlKeyManagerService,
} from '@/signing/pay-control';
import { AlertComponent, EmptyListComponent, UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { Absence } from '../pin/absence';
import { OfflineLock } from './offline-lock';

/** Scans the QR code of an operation, and shows the code with which the user confirms it elsewhere. */
@Component({
  selector: 'vn-offline-pay-control-page',
  imports: [AlertComponent, EmptyListComponent, PageComponent, UiButtonComponent],
  template: `
    <vn-page title="Подтверждение операции" [showBack]="false">
      <div class="stack">
        @if (problem()) {
          <vn-alert type="error" withIcon role="alert">{{ problem() }}</vn-alert>
        }
        @if (ResCode()) {
          <div class="card card_pad code" role="status">
            <p class="text-small">Код подтверждения</p>
            <p class="sum sum_large">{{ ResCode() }}</p>
          </div>
        } @else {
          <div class="card">
            <empty-list icon="shield" title="Отсканируйте QR-код операции">
              Код подтверждения появится здесь. Интернет для этого не нужен.
            </empty-list>
          </div>
        }
      </div>
      <vn-ui-button page-footer (onClick)="scan()">{{
        ResCode() ? 'Сканировать еще' : 'Сканировать'
      }}</vn-ui-button>
    </vn-page>
  `,
  styles: `
    .code {
      text-align: center;
    }
    .sum {
      letter-spacing: 0.15em;
    }
  `,
})
export class OfflinePayControlPage implements ViewWillEnter, ViewWillLeave {
  protected readonly ResCode = signal('');
  protected readonly problem = signal('');

  private readonly phone = inject(Phone);
  private readonly lock = inject(OfflineLock);
  private readonly keyManager = inject(PayControlKeyManagerService);
  private readonly documentManager = inject(PayControlDocumentManagerService);
  private readonly diagnostics = new Diagnostics();
  /** Counts the scans: only the last one shows its code. */
  private scans = 0;

  constructor() {
    const navigation = inject(NavController);
    inject(Absence)
      .onReturn.pipe(
        filter((wasLong) => wasLong && this.lock.isOpen),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.close();
        void navigation.navigateRoot('/offline/pincode', { replaceUrl: true });
      });
  }

  ionViewWillEnter(): void {
    void this.scanIfKeyIsHere();
  }

  ionViewWillLeave(): void {
    this.close();
  }

  protected async scan(): Promise<void> {
    const scan = ++this.scans;
    this.ResCode.set('');
    this.problem.set('');
    const text = await this.phone.scanner.scan().catch(() => this.diagnostics.note('Ошибка сканирования'));
    if (!text || !this.lock.isOpen) {
      return;
    }
    const code = await this.documentManager.confirmOffline(text).catch(() => '');
    if (scan === this.scans) {
      this.ResCode.set(code);
      this.problem.set(
        code ? '' : 'Не удалось получить код подтверждения. Проверьте QR-код и ключ PayControl.',
      );
    }
  }

  private async scanIfKeyIsHere(): Promise<void> {
    if (!(await this.keyManager.isAvailableKeyInStoreFromDevise().catch(() => false))) {
      this.problem.set(
        'На этом телефоне нет ключа PayControl. Подключите его в настройках, когда появится связь.',
      );
    } else if (this.lock.isOpen) {
      await this.scan();
    }
  }

  private close(): void {
    this.lock.isOpen = false;
    this.scans++;
    this.ResCode.set('');
  }
}
