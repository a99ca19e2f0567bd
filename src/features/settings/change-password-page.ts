import { Component } from '@angular/core';
import { PageComponent } from '@/ui/shell';
import { ChangePasswordComponent } from '@/user/passwords';

@Component({
  selector: 'vn-change-password-page',
  imports: [ChangePasswordComponent, PageComponent],
  template: `
    <vn-page title="Изменить пароль">
      <div class="stack">
        <p>
          Рекомендация: длина пароля от 8 символов: буквы разного регистра, цифры и дополнительные символы;
        </p>
        <p>латинские буквы, цифры</p>
        <change-password [visible]="true" />
      </div>
    </vn-page>
  `,
})
export class ChangePasswordPage {}
