import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { WebStorage, identityUserKey } from '@/core/storage';

export interface IdentityUser {
  /** In upper case. */
  Roles?: string[];
}

/** The user as the identity server knows them, kept from one run to the next until the logout. */
@Injectable({ providedIn: 'root' })
export class IdentityUserStore {
  /** True when a user is set, false when the user is forgotten. */
  readonly onChangeUserState = new Subject<boolean>();

  private readonly storage = new WebStorage();
  private user?: IdentityUser;

  constructor() {
    this.restoreUser();
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.resetUser());
  }

  get isAnonimous(): boolean {
    return !this.user;
  }

  setUser(user: IdentityUser): void {
    this.user = user;
    this.storage.setValue(identityUserKey, user);
    this.onChangeUserState.next(true);
  }

  getUser(): IdentityUser | undefined {
    this.restoreUser();
    return this.user;
  }

  resetUser(): void {
    this.user = undefined;
    this.storage.reset(identityUserKey);
    this.onChangeUserState.next(false);
  }

  /** Whether the user has one of these roles, in whatever case. Without any, every user passes. */
  isInRole(roles?: readonly string[]): boolean {
    const { user } = this;
    return (
      !!user && (!roles?.length || roles.some((role) => role && user.Roles?.includes(role.toUpperCase())))
    );
  }

  restoreUser(): void {
    this.user = this.storage.getValue(identityUserKey);
  }
}
