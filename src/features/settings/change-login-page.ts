import { Component } from '@angular/core';
import { PageComponent } from '@/ui/shell';
import { ChangeLoginComponent } from '@/user/logins';

@Component({
  selector: 'vn-change-login-page',
  imports: [ChangeLoginComponent, PageComponent],
  template: `
    <vn-page title="Изменить логин">
      <div class="stack">
        <p>Рекомендация: длина логина от 4 до 64 символов; латинские буквы, цифры</p>
        <change-login [visible]="true" />
      </div>
    </vn-page>
  `,
})
export class ChangeLoginPage {}
