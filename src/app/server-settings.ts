import { Injectable, inject } from '@angular/core';
import { Observable, catchError, map, of } from 'rxjs';
import { AnonymousRequestService } from '@/core/http';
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
      return of(undefined);
    }
    return this.requestService.get<ServerSettingsFile | null>(ApiPaths.SettingsEndpoint).pipe(
      map(({ Data }) => this.apply(Data ?? {})),
      catchError(() => of(undefined)),
    );
  }

  private apply({ mobileSettings, user }: ServerSettingsFile): void {
    const employersIdChatAvailable = user?.basic?.employersIdChatAvailable;
    applySettings({ mobileSettings, user: { basic: { employersIdChatAvailable } } });
  }
}
