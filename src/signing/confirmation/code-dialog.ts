import { Component, inject, signal } from '@angular/core';
import { Observable, finalize } from 'rxjs';
import { ModalComponentBase, ModalService } from '@/ui/dialogs';
import { createSecurityForm } from './create-security-form';
import { SecurityFormComponent } from './security-form';
import { SecurityFormBase } from './security-forms';
import { SecurityModel } from './security-model';

/** What a user is asked to confirm with a code. */
export interface CodeRequest {
  readonly title: string;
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
  imports: [SecurityFormComponent],
  template: `
    <header class="modal__header">
      <h2 class="modal__title">{{ title() }}</h2>
    </header>
    @if (form(); as form) {
      <div class="modal__content">
        <vn-security-form
          [Model]="form"
          (submit)="sendCode()"
          (cancel)="leave()"
          (refresh)="askForNewCode()"
        />
      </div>
    }
  `,
})
export class CodeDialogComponent extends ModalComponentBase<void> {
  protected readonly title = signal('');
  protected readonly form = signal<SecurityFormBase | undefined>(undefined);

  private readonly modalService = inject(ModalService);
  private request!: CodeRequest;
  private model!: SecurityModel;
  private hasLeft = false;

  initialize(request: CodeRequest): void {
    this.request = request;
    this.title.set(request.title);
    this.show(request.model);
  }

  /** The user closed the dialog. */
  leave(): void {
    this.hasLeft = true;
    if (!this.form()?.Loading) {
      this.cancel.next();
    }
  }

  protected sendCode(): void {
    this.form()?.toModel();
    this.run(this.request.check(this.model), (accepted) => {
      if (accepted) {
        this.submit.next();
      } else {
        this.form()?.fromModel(this.model);
      }
    });
  }

  protected askForNewCode(): void {
    this.run(this.request.renew(), (model) => this.show(model));
  }

  private show(model: SecurityModel): void {
    this.model = model;
    this.form.set(createSecurityForm(model));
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
