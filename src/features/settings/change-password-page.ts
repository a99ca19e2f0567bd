import { Component } from '@angular/core';
import { UiButtonComponent } from '@/ui/kit';
import { PageComponent } from '@/ui/shell';
import { ChangePasswordComponent } from '@/user/passwords';

@Component({
  selector: 'vn-change-password-page',
  imports: [ChangePasswordComponent, PageComponent, UiButtonComponent],
  template: `
    <vn-page title="Изменить пароль">
      <div class="card card_pad stack">
        <p class="text-small">
          Рекомендация: длина пароля от 8 символов: буквы разного регистра, цифры и дополнительные символы;
        </p>
        <p class="text-small">латинские буквы, цифры</p>
        <change-password #change [visible]="true" withoutButton />
      </div>
      @if (change.form(); as form) {
        <vn-ui-button page-footer [form]="form" [loading]="form.Loading" (onClick)="change.submit()"
          >Изменить</vn-ui-button
        >
      }
    </vn-page>
  `,
})
export class ChangePasswordPage {}
