import { Component } from '@angular/core';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { ChangeLoginComponent } from '@/user';

@Component({
  selector: 'vn-change-login-page',
  imports: [ChangeLoginComponent, ContentComponent, NavbarComponent, PageContentComponent],
  template: `
    <vn-content>
      <vn-navbar title="Изменить логин" />
      <page-content>
        <div class="stack">
          <p>Рекомендация: длина логина от 4 до 64 символов; латинские буквы, цифры</p>
          <change-login />
        </div>
      </page-content>
    </vn-content>
  `,
})
export class ChangeLoginPage {}
