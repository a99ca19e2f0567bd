import {
  Component,
  DestroyRef,
  OnInit,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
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
    @if (model(); as model) {
      <form class="stack" (submit)="$event.preventDefault()">
        <vn-password-fields [model]="model" />
        <vn-button
          [model]="button()"
          [enabled]="model.Valid"
          [loading]="model.Loading"
          (onClick)="submit()"
        />
      </form>
    } @else if (loading()) {
      <loader loading typeBlock />
    } @else {
      <vn-ui-button type="secondary" (onClick)="loadRules()">Повторить</vn-ui-button>
    }
  `,
})
export class ChangePasswordComponent implements OnInit {
  protected readonly model = signal<ChangePasswordFormModel | undefined>(undefined);
  protected readonly loading = signal(false);
  protected readonly button = computed(() => new ActionButtonModel('', this.caption()));

  readonly caption = input('Изменить');
  /** The form goes after the change, so it doesn't get ready for the next one. */
  readonly once = input(false, { transform: booleanAttribute });

  readonly changed = output<void>();

  private readonly changePasswordService = inject(ChangePasswordService);
  private readonly modalService = inject(ModalService);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    this.loadRules();
  }

  protected submit(): void {
    const model = this.model();
    if (!model?.checkValid() || model.Loading) {
      return;
    }
    model.Loading = true;
    this.changePasswordService
      .changePassword(model.OldPassword.getValue() ?? '', model.NewPassword.getValue() ?? '', model.settings)
      .pipe(finalize(() => (model.Loading = false)))
      .subscribe({
        next: () => this.finish(),
        error: (error) => this.modalService.showError(error),
      });
  }

  protected loadRules(): void {
    this.loading.set(true);
    this.changePasswordService
      .getSettings()
      .pipe(finalize(() => this.loading.set(false)))
      .subscribe({
        next: (settings) => this.model.set(new ChangePasswordFormModel(settings)),
        error: (error) => this.modalService.showError(error),
      });
  }

  /** The new password counts as a former one, so the next change needs the rules anew. */
  private finish(): void {
    this.modalService.showSuccess('Пароль изменен');
    if (this.destroyRef.destroyed) {
      return;
    }
    if (!this.once()) {
      this.model.set(undefined);
      this.loadRules();
    }
    this.changed.emit();
  }
}
