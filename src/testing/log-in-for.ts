import { TestBed } from '@angular/core/testing';
import { SessionLock } from '@/core/session';
import { DataService } from '@/user';

/** Makes the test a user who is logged in and acts for this company. Called again, it switches the company. */
export function logInFor(companyId: string): void {
  TestBed.inject(SessionLock).unlock('login');
  TestBed.inject(DataService).changePersonalKey(companyId);
}
