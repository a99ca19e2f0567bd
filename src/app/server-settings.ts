import { Injectable, inject } from '@angular/core';
import { Observable, catchError, defaultIfEmpty, map, of } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
import { trace } from '@/core/logging';
import { ApiPaths, SettingsRegistry, applySettings } from '@/core/settings';

/** The few settings that the bank may change without a new version of the app. */
interface ServerSettingsFile {
  mobileSettings?: { customLogo?: boolean; mobileVersion?: string; mobileVersionUrl?: string };
  user?: { basic?: { employersIdChatAvailable?: string[] } };
}

@Injectable({ providedIn: 'root' })
export class ServerSettings {
  private readonly requestService = inject(AnonymousRequestService);

  /** Fetches and applies them. Always delivers once: without an answer the app goes on with its own settings. */
  load(): Observable<void> {
    if (!SettingsRegistry.Instance.EnabledAdditionalSettings || !ApiPaths.SettingsEndpoint) {
      trace('Доп. настройки выключены');
      return of(undefined);
    }
    trace('Доп. настройки включены');
    return this.requestService.get<ServerSettingsFile | null>(ApiPaths.SettingsEndpoint).pipe(
      map(({ Data }) => this.apply(Data ?? {})),
      catchError(() => {
        trace('Ошибка при запросе доп. настроек');
        return of(undefined);
      }),
      defaultIfEmpty(undefined),
    );
  }

  private apply({ mobileSettings, user }: ServerSettingsFile): void {
    trace('Доп. настройки получены');
    if (mobileSettings) {
      applySettings({ mobileSettings });
      trace('Доп. настройки применены: mobileSettings');
    }
    if (user?.basic) {
      applySettings({ user: { basic: { employersIdChatAvailable: user.basic.employersIdChatAvailable } } });
      trace('Доп. настройки применены: employersIdChatAvailable');
    }
  }
}
