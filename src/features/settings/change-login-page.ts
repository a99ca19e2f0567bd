import { Component } from '@angular/core';
import { UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { ChangeLoginComponent } from '@/user/logins';

@Component({
  selector: 'vn-change-login-page',
  imports: [ChangeLoginComponent, PageComponent, UiButtonComponent],
  template: `
    <vn-page title="Изменить логин">
      <div class="card card_pad stack">
        <p class="text-small">Рекомендация: длина логина от 4 до 64 символов; латинские буквы, цифры</p>
        <change-login #change [visible]="true" />
      </div>
      <vn-ui-button
        page-footer
        [form]="change.form"
        [loading]="change.form.Loading"
        (onClick)="change.submit()"
        >Изменить</vn-ui-button
      >
    </vn-page>
  `,
})
export class ChangeLoginPage {}
