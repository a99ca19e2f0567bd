import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { Subscription } from 'rxjs';
import { Download, Phone, PhoneFile } from '@/platform';
import { TapGuardDirective } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { CheckUpdateService } from '../check-update-service';
import { EntryComponent } from '../entry';

const megabyte = 1_000_000;

/** Downloads a new version of the app and hands it to Android, which checks its signature and installs it. */
@Component({
  selector: 'vn-update-page',
  imports: [EntryComponent, TapGuardDirective, UiButtonComponent],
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
  /** Why there is no new version yet. */
  protected readonly failure = signal('');

  private readonly progress = signal<Download>({ loaded: 0, total: 0 });
  private readonly phone = inject(Phone);
  private readonly navigation = inject(NavController);
  private readonly destroyed = inject(DestroyRef);
  private readonly url = inject(CheckUpdateService).updateCheckResultModel?.LatestVersionUrl;
  private transfer?: Subscription;

  constructor() {
    this.update();
  }

  protected update(): void {
    if (!this.url) {
      void this.navigation.navigateRoot('/account');
      return;
    }
    this.transfer?.unsubscribe();
    this.failure.set('');
    this.progress.set({ loaded: 0, total: 0 });
    this.transfer = this.phone.files
      .download(new URL(this.url, document.baseURI).href, 'velk.apk')
      .pipe(takeUntilDestroyed(this.destroyed))
      .subscribe({
        next: (download) => {
          this.progress.set(download);
          if (download.file) {
            void this.install(download.file);
          }
        },
        error: () =>
          this.failure.set('Не удалось загрузить файл. Проверьте подключение и повторите попытку.'),
      });
  }

  /** Goes on without the update, from where the app starts: who has a PIN needs no password. */
  protected cancel(): void {
    this.transfer?.unsubscribe();
    void this.navigation.navigateRoot('/');
  }

  /** Android's installer takes over, so the app makes room for its successor. */
  private async install(file: PhoneFile): Promise<void> {
    try {
      await this.phone.files.open(file, 'application/vnd.android.package-archive');
      this.phone.application.exit();
      void this.navigation.navigateRoot('/account');
    } catch {
      this.failure.set('Не удалось открыть загруженный файл.');
    }
  }
}
