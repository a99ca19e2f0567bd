import {
  Component,
  DestroyRef,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  model,
  output,
  signal,
  untracked,
} from '@angular/core';
import { finalize } from 'rxjs';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel, ButtonComponent, UiButtonComponent } from '@/ui/kit';
import { LoaderComponent } from '@/ui/shell';
import { ChangePasswordFormModel } from './change-password-form-model';
import { ChangePasswordService } from './change-password-service';
import { PasswordFieldsComponent } from './password-fields';

/** Lets a user who is logged in replace the password. */
@Component({
  selector: 'change-password',
  imports: [ButtonComponent, LoaderComponent, PasswordFieldsComponent, UiButtonComponent],
  template: `
    @if (visible()) {
      @if (form(); as form) {
        <form class="stack" (submit)="$event.preventDefault()">
          <vn-password-fields [model]="form" [withRepeatHint]="withRepeatHint()" />
          <!-- Also when it is hidden, it lets Enter send the form. -->
          <vn-button
            [style.display]="withoutButton() ? 'none' : null"
            [model]="button()"
            [form]="form"
            [loading]="form.Loading"
            (onClick)="submit()"
          />
        </form>
      } @else if (loading()) {
        <loader loading typeBlock />
      } @else {
        <p>Не удалось загрузить требования к новому паролю.</p>
        <vn-ui-button type="secondary" (onClick)="loadRules()">Повторить</vn-ui-button>
      }
    }
  `,
})
export class ChangePasswordComponent {
  readonly form = signal<ChangePasswordFormModel | undefined>(undefined);
  protected readonly loading = signal(false);
  protected readonly button = computed(() => new ActionButtonModel('', this.caption()));

  /** The bank's rules are asked for when it is first shown. */
  readonly visible = model(false);
  readonly caption = input('Изменить');
  /** The form goes after the change, so it doesn't get ready for the next one. */
  readonly once = input(false, { transform: booleanAttribute });
  /** The repeated password has a question mark, too. */
  readonly withRepeatHint = input(false, { transform: booleanAttribute });
  /** The page has a button of its own, which calls `submit`. */
  readonly withoutButton = input(false, { transform: booleanAttribute });

  readonly changed = output<void>();

  private readonly changePasswordService = inject(ChangePasswordService);
  private readonly modalService = inject(ModalService);
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    effect(() => {
      const isNeeded = this.visible() && untracked(() => !this.form() && !this.loading());
      if (isNeeded) {
        untracked(() => this.loadRules());
      }
    });
  }

  /** Hides the form and forgets what was typed. */
  cancel(): void {
    this.form()?.reset();
    this.visible.set(false);
  }

  submit(): void {
    const form = this.form();
    if (!form?.checkValid() || form.Loading) {
      return;
    }
    form.Loading = true;
    this.changePasswordService
      .changePassword(form.OldPassword.getValue() ?? '', form.NewPassword.getValue() ?? '', form.settings)
      .pipe(finalize(() => (form.Loading = false)))
      .subscribe({
        next: () => this.finish(),
        error: (error) => this.modalService.showError(error),
      });
  }

  /** A failure stands in place of the form; only who has opened it, or tries again, also gets it as a message. */
  protected loadRules(isAskedFor = true): void {
    this.loading.set(true);
    this.changePasswordService
      .getSettings()
      .pipe(finalize(() => this.loading.set(false)))
      .subscribe({
        next: (settings) => this.form.set(new ChangePasswordFormModel(settings)),
        error: (error) => isAskedFor && this.modalService.showError(error),
      });
  }

  /** The new password counts as a former one, so the next change needs the rules anew. */
  private finish(): void {
    this.modalService.showSuccess('Пароль изменен');
    if (this.destroyRef.destroyed) {
      return;
    }
    if (!this.once()) {
      this.form.set(undefined);
      this.loadRules(false);
    }
    this.changed.emit();
  }
}
