/*
 * Prepares what the page shows: the logo's style, the support phone, the version and two menus
 * whose entries carry their own actions. Entries made by link navigate within the cabinet. Of the
 * two ways out, one logs out directly, while the other goes through exit, which either locks the
 * session or logs out. Demo mode drops the settings entry and turns both ways out into a logout.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/common';
import { catchError, of } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { SessionLock } from '@/core/session';
import { CustomLogoOptions, SettingsRegistry, VERSION, customLogoStyle } from '@/core/settings';
import { Phone } from '@/platform';
import { IconName, MenuEntry, MenuListComponent } from '@/ui/kit';
import { ContentComponent, PageContentComponent } from '@/ui/shell';
import { UserService } from '@/user';
import { BannersComponent } from './offers/banners';

/** The bank's offers, the features that have no tab of their own, and the ways out of the cabinet. */
@Component({
  selector: 'other-page',
  imports: [BannersComponent, ContentComponent, MenuListComponent, PageContentComponent],
  templateUrl: './other-page.html',
  styleUrl: './other-page.css',
})
export class OtherPageComponent {
  private readonly navigation = inject(NavController);
  private readonly userService = inject(UserService);
  private readonly events = inject(GlobalEventService);
  private readonly phone = inject(Phone);
  private readonly sessionLock = inject(SessionLock);

  protected readonly logo = customLogoStyle(CustomLogoOptions.Instance.InvertLogo);
  protected readonly supportPhone = SettingsRegistry.Instance.CallCenterPhone;
  protected readonly AppVersion = VERSION;
  /**
   * Built once with the page. IsDemoMode is read right here, so userService has to be initialised
   * above this field.
   */
  protected readonly features = [
    this.link('Валютный контроль', 'globe', 'currency-control'),
    this.link('Зарплатный проект', 'people', 'salary-project'),
    this.link('Эквайринг', 'card', 'acquiring'),
    this.link('Заявки', 'document', 'claims'),
    this.link('Отделения и банкоматы', 'place', 'offices/map'),
    ...(this.userService.IsDemoMode ? [] : [this.link('Настройки', 'settings', 'settings')]),
  ];
  protected readonly exits: MenuEntry[] = [
    { title: 'Сменить пользователя', icon: 'user', run: () => this.userService.logout() },
    { title: 'Выйти', icon: 'exit', run: () => this.exit() },
  ];

  /** The user stays known on the phone, if there is a PIN to come back with. */
  private exit(): void {
    // Credentials that can't be read count as none, so an error also leads to a logout and the tap
    // doesn't go unanswered.
    this.userService
      .getUserCredentials()
      .pipe(catchError(() => of(null)))
      .subscribe((credentials) => {
        // Locking needs a PIN, a system other than the web and a user who isn't in demo mode. A
        // PIN of 01234 on Android locks; the same PIN on the web logs out.
        if (credentials?.pin && this.phone.system !== 'web' && !this.userService.IsDemoMode) {
          // The event is heard a moment later, and the user may tap on.
          this.sessionLock.lock();
          this.events.endSessionEvent();
          void this.navigation.navigateRoot('/pincode/login');
        } else {
          this.userService.logout();
        }
      });
  }

  /**
   * The path is taken below /cabinet/ and has no leading slash: offices/map opens
   * /cabinet/offices/map.
   */
  private link(title: string, icon: IconName, path: string): MenuEntry {
    return { title, icon, run: () => void this.navigation.navigateForward(`/cabinet/${path}`) };
  }
}
