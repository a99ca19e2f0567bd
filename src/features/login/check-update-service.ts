import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { compareVersions, validateStrict } from 'compare-versions';
import { MobileAppOptions, VERSION } from '@/core/settings';
import { Phone } from '@/platform';
import { ModalService } from '@/ui/dialogs';

/** A newer version of the app, and where to get it. */
export interface UpdateCheckResult {
  LatestVersion: string;
  LatestVersionUrl: string;
}

const offer = { title: 'Доступна новая версия приложения', no: 'Позже', isUnbidden: true };

/** Offers a newer version of the app on Android, where the bank itself hands it out. */
@Injectable({ providedIn: 'root' })
export class CheckUpdateService {
  /** The version that the user chose to download: the update page fetches it. */
  updateCheckResultModel?: UpdateCheckResult;

  private readonly phone = inject(Phone);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);

  checkAndShowUrl(): void {
    const update = this.phone.system === 'android' ? findUpdate(VERSION) : undefined;
    if (update) {
      const isFile = isInstallationFile(update.LatestVersionUrl);
      // The bank may answer late, when the user is typing a code.
      this.modalService.showInTurn(
        () => void (isFile ? this.offerDownload(update) : this.offerAddress(update)),
      );
    }
  }

  private async offerDownload(update: UpdateCheckResult): Promise<void> {
    const message = 'Обновите приложения до актуальной версии.';
    if (await this.modalService.confirm({ ...offer, message, yes: 'Скачать' })) {
      this.updateCheckResultModel = update;
      void this.navigation.navigateForward('/account/update');
    }
  }

  private async offerAddress({ LatestVersionUrl }: UpdateCheckResult): Promise<void> {
    if (await this.modalService.confirm({ ...offer, yes: 'Обновить', isCancelBtnLink: true })) {
      window.open(LatestVersionUrl);
    }
  }
}

/** The app fetches and installs such a file itself; any other address is only opened. */
function isInstallationFile(url: string): boolean {
  return url.endsWith('.apk');
}

/** A store of apps has addresses of its own. */
function isTrusted(url = ''): boolean {
  return url.startsWith('https://') || (url.startsWith('market://') && !isInstallationFile(url));
}

/** The version that the bank announces, if it is newer than this one and comes over a connection that can be trusted. */
export function findUpdate(current: string): UpdateCheckResult | undefined {
  const { MobileVersion: LatestVersion, MobileVersionUrl: LatestVersionUrl } = MobileAppOptions.Instance;
  if (!LatestVersion || !LatestVersionUrl || !isTrusted(LatestVersionUrl) || !validateStrict(LatestVersion)) {
    return undefined;
  }
  return compareVersions(LatestVersion, current) > 0 ? { LatestVersion, LatestVersionUrl } : undefined;
}
