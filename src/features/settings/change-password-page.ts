import { Component } from '@angular/core';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { ChangePasswordComponent } from '@/user';

@Component({
  selector: 'vn-change-password-page',
  imports: [ChangePasswordComponent, ContentComponent, NavbarComponent, PageContentComponent],
  template: `
    <vn-content>
      <vn-navbar title="Изменить пароль" />
      <page-content>
        <div class="stack">
          <p>
            Рекомендация: длина пароля от 8 символов: буквы разного регистра, цифры и дополнительные символы;
          </p>
          <p>латинские буквы, цифры</p>
          <change-password />
        </div>
      </page-content>
    </vn-content>
  `,
})
export class ChangePasswordPage {}
