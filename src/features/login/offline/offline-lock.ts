import { Injectable } from '@angular/core';

/** Whether the PIN was just given for the offline pages. It opens only them: the cabinet needs the bank's word too. */
@Injectable({ providedIn: 'root' })
export class OfflineLock {
  isOpen = false;
}
