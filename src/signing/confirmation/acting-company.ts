import { Component, inject, input } from '@angular/core';
import { UserService } from '@/user';

/** Says for which of the user's companies something is signed. A user who has only one isn't told. */
@Component({
  selector: 'vn-acting-company',
  template: `
    @if (name) {
      <p class="text-small">{{ isPaid() ? 'Плательщик' : 'Компания' }}: {{ name }}</p>
    }
  `,
})
export class ActingCompanyComponent {
  /** The company pays; otherwise it asks for something, or writes. */
  readonly isPaid = input(true);

  protected readonly name = inject(UserService).ActingCompany?.Name;
}
