import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { Subscription } from 'rxjs';
import { Download, Phone, PhoneFile } from '@/platform';
import { ModalService } from '@/ui/dialogs';
import { CheckUpdateService } from '../check-update-service';
import { EntryComponent } from '../entry';

const megabyte = 1_000_000;

/** Downloads a new version of the app and hands it to Android, which checks its signature and installs it. */
@Component({
  selector: 'vn-update-page',
  imports: [EntryComponent],
  templateUrl: './update-page.html',
  styleUrl: './update-page.css',
})
export class UpdatePage {
  protected readonly percentage = computed(() => {
    const { loaded, total } = this.progress();
    return total ? Math.min(100, Math.round((loaded / total) * 100)) : 0;
  });
  protected readonly loadedSizeMb = computed(() => Math.round(this.progress().loaded / megabyte));
  protected readonly appSizeMb = computed(() => Math.round(this.progress().total / megabyte));

  private readonly progress = signal<Download>({ loaded: 0, total: 0 });
  private readonly phone = inject(Phone);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly transfer: Subscription | undefined = this.update();

  protected cancel(): void {
    this.transfer?.unsubscribe();
    this.goOn();
  }

  private update(): Subscription | undefined {
    const url = inject(CheckUpdateService).updateCheckResultModel?.LatestVersionUrl;
    if (!url) {
      void this.navigation.navigateRoot('/account');
      return undefined;
    }
    return this.phone.files
      .download(new URL(url, document.baseURI).href, 'velk.apk')
      .pipe(takeUntilDestroyed())
      .subscribe({
        next: (download) => {
          this.progress.set(download);
          if (download.file) {
            void this.install(download.file);
          }
        },
        error: () =>
          this.explain('Не удалось загрузить новую версию. Проверьте подключение и повторите попытку.'),
      });
  }

  /** Android's installer takes over, so the app makes room for its successor. */
  private async install(file: PhoneFile): Promise<void> {
    try {
      await this.phone.files.open(file, 'application/vnd.android.package-archive');
      this.phone.application.exit();
      void this.navigation.navigateRoot('/account');
    } catch {
      this.explain('Не удалось открыть загруженный файл. Повторите попытку позже.');
    }
  }

  private explain(text: string): void {
    this.modalService.showError(text);
    this.goOn();
  }

  /** Without the update, from where the app starts: who has a PIN needs no password. */
  private goOn(): void {
    void this.navigation.navigateRoot('/');
  }
}
