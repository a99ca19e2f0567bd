import { effect, inject } from '@angular/core';
import { FormControlsSettings } from '@/core/settings';
import { CompanyData } from '../cache/company-data';
import { UserService } from './user-service';

/** Keeps the file fields' limit at what the bank allows the active company; where it says nothing, the app's own holds. */
export function followAttachmentSize(): void {
  const userService = inject(UserService);
  const ownMegabytes = (FormControlsSettings.Instance.MaxFileSize ?? 0) / 1024 / 1024;
  const limits = new CompanyData({ load: () => userService.getDocSettingsServicesUL() });
  effect(() => FormControlsSettings.setOptions({ maxFileSize: limits.value()?.fileSize ?? ownMegabytes }));
}
