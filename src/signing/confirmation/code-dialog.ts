import { Component, computed, inject, input, linkedSignal, untracked } from '@angular/core';
import { Observable, finalize } from 'rxjs';
import type { ConfirmationRequisites } from '@/documents';
import { ModalComponentBase, ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { createSecurityForm } from './create-security-form';
import { RequisitesSummaryComponent } from './requisites-summary';
import { SecurityFormComponent } from './security-form';
import { SmsCodeFormModel } from './security-forms';
import { SecurityModel } from './security-model';

/** What the code dialog shows around the code, and how it stands. */
export interface CodeDialogLook {
  readonly title: string;
  readonly requisites?: ConfirmationRequisites;
  /** The words of a link under the form with which the user gives up. */
  readonly cancelText?: string;
  readonly isFullScreen?: boolean;
  /** After the right code the dialog stays, until its opener closes all dialogs. */
  readonly staysOpen?: boolean;
}

/** What a user is asked to confirm with a code. */
export interface CodeRequest extends CodeDialogLook {
  /** How the bank wants it confirmed. */
  readonly model: SecurityModel;
  /** Sends the code in the model to the bank and writes the answer into it. Delivers whether the code was right. */
  check(model: SecurityModel): Observable<boolean>;
  /** Lets the bank send a new code. */
  renew(): Observable<SecurityModel>;
}

/**
 * Asks for a code until it is right (`submit`) or the user gives up (`cancel`). A code that is under way decides,
 * even when the user has closed the dialog since.
 */
@Component({
  selector: 'vn-code-dialog',
  imports: [RequisitesSummaryComponent, SecurityFormComponent, UiButtonComponent],
  template: `
    <header class="modal__header">
      <h2 class="modal__title">{{ request().title }}</h2>
    </header>
    @if (form(); as form) {
      <div class="modal__content stack">
        @if (request().requisites; as requisites) {
          <vn-requisites-summary [requisites]="requisites" />
        }
        @if (message()) {
          <p>{{ message() }}</p>
        }
        <vn-security-form
          [Model]="form"
          (submit)="sendCode()"
          (cancel)="leave()"
          (refresh)="askForNewCode()"
        />
        @if (request().cancelText; as cancelText) {
          <vn-ui-button type="link" (onClick)="leave()">{{ cancelText }}</vn-ui-button>
        }
      </div>
    }
  `,
})
export class CodeDialogComponent extends ModalComponentBase<void> {
  readonly request = input.required<CodeRequest>();

  protected readonly form = computed(() => {
    const model = this.model();
    // A new form sets its own signals.
    return untracked(() => createSecurityForm(model));
  });
  /** What the bank says before the code. The SMS form shows it itself. */
  protected readonly message = computed(() =>
    this.form() instanceof SmsCodeFormModel ? '' : this.form()?.Message,
  );

  private readonly modalService = inject(ModalService);
  /** Each new code comes with a model of its own. */
  private readonly model = linkedSignal(() => this.request().model);
  private hasLeft = false;

  /** The user closed the dialog. */
  leave(): void {
    this.hasLeft = true;
    if (!this.form()?.Loading) {
      this.cancel.next();
    }
  }

  protected sendCode(): void {
    if (this.form()?.Loading || this.model().Success) {
      return;
    }
    this.form()?.toModel();
    this.run(this.request().check(this.model()), (accepted) => {
      if (accepted) {
        this.submit.next();
      } else {
        this.form()?.fromModel(this.model());
      }
    });
  }

  protected askForNewCode(): void {
    this.run(this.request().renew(), (model) => this.model.set(model));
  }

  private run<T>(request: Observable<T>, next: (answer: T) => void): void {
    const form = this.form();
    if (!form || form.Loading) {
      return;
    }
    form.Loading = true;
    request
      .pipe(
        finalize(() => {
          form.Loading = false;
          if (this.hasLeft) {
            this.cancel.next();
          }
        }),
      )
      .subscribe({
        next,
        error: (error) => {
          form.reset();
          this.modalService.showError(error);
        },
      });
  }
}
