import { Directive, computed, inject, model, output } from '@angular/core';
import { CompanyData } from '../cache/company-data';
import { UserService } from '../company/user-service';
import { UserModel } from './user-model';

/** What shows the user who is logged in, and may have a menu for them. */
@Directive()
export abstract class UserMenuBase {
  /** The menu is open. */
  readonly ShowLayer = model(false);
  readonly toUserSettings = output<void>();

  protected readonly userService = inject(UserService);

  /** The user; absent until the bank has answered, as is all that follows from it. */
  readonly User = new CompanyData({ load: () => this.userService.getUser() }).value;
  readonly UserModel = computed(() => {
    const user = this.User();
    return user && new UserModel(user);
  });
  readonly WelcomeTitle = computed(() => this.UserModel()?.WelcomeTitle());
  readonly Authorized = computed(() => !!this.User());

  toggleShowPopup(): void {
    this.ShowLayer.update((isOpen) => !isOpen);
  }

  toSettings(): void {
    this.toUserSettings.emit();
  }
}
