import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/common';
import { EMPTY, Subject, catchError, defaultIfEmpty, filter, finalize, map, takeUntil, tap } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { routeParameters } from '@/core/navigation';
import { CodeDialogService, SecurityModel, describeAttempts } from '@/signing/confirmation';
import { ModalService } from '@/ui/dialogs';
import { TextControlComponent } from '@/ui/forms';
import { ActionButtonModel, AlertComponent, ButtonComponent, UiButtonComponent } from '@/ui/kit';
import { LoaderComponent, PageComponent } from '@/ui/shell';
import { Restore, RestoreEmployeeService } from './restore-employee-service';
import { RestoreForm } from './restore-form';

/** A user who has forgotten the password gets a new one by SMS. */
@Component({
  selector: 'vn-restore-password-page',
  imports: [
    AlertComponent,
    ButtonComponent,
    LoaderComponent,
    PageComponent,
    TextControlComponent,
    UiButtonComponent,
  ],
  templateUrl: './restore-password-page.html',
})
export class RestorePasswordPage {
  protected readonly button = new ActionButtonModel('', 'Восстановить');
  protected readonly form = new RestoreForm(routeParameters().query['login'] ?? '');
  /** Why the bank refused. */
  protected readonly refusal = signal<{ text?: string; attempts: string } | undefined>(undefined);
  /** Known once the bank has said how it confirms. */
  protected readonly createConfirmation = signal<(() => SecurityModel) | undefined>(undefined);

  private readonly restoreService = inject(RestoreEmployeeService);
  private readonly codeDialogService = inject(CodeDialogService);
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly destroyed = inject(DestroyRef);

  constructor() {
    this.restoreService
      .getConfirmation()
      .pipe(
        defaultIfEmpty(undefined), // the connection was lost, and the user gave up
        takeUntilDestroyed(),
      )
      .subscribe({
        next: (create) => (create ? this.createConfirmation.set(create) : this.close()),
        error: (error) => {
          this.modalService.showError(error);
          this.close();
        },
      });
  }

  protected submitForm(): void {
    if (!this.form.checkValid() || this.form.Loading) {
      this.form.markAsTouched();
      return;
    }
    this.form.Loading = true;
    this.refusal.set(undefined);
    this.restoreService
      .sendRequisites(this.form.toModel()!)
      .pipe(
        takeUntilDestroyed(this.destroyed),
        finalize(() => (this.form.Loading = false)),
      )
      .subscribe({
        next: (restore) => this.askForCode(restore),
        error: (error: ErrorModel) => this.explain(error),
      });
  }

  protected close(): void {
    void this.navigation.navigateRoot('/account');
  }

  private askForCode(restore: Restore): void {
    const createModel = this.createConfirmation()!;
    const refused = new Subject<void>();
    let current = restore;
    this.codeDialogService
      .ask({
        title: 'Подтверждение операции',
        model: createModel(),
        check: (model) => this.restoreService.confirm(current, model),
        renew: () =>
          this.restoreService.sendCodeAgain(current).pipe(
            tap((renewed) => (current = renewed)),
            map(() => createModel()),
            catchError((error: ErrorModel) => {
              if (error.ErrorCode === undefined) {
                throw error;
              }
              // The bank has given this restore up: no code can succeed any more.
              refused.next();
              this.explain(error);
              return EMPTY;
            }),
          ),
      })
      .pipe(filter(Boolean), takeUntil(refused))
      .subscribe(() => {
        this.modalService.showSuccess('Новый пароль отправлен на номер телефона.');
        this.close();
      });
  }

  private explain({ ErrorText, LeftAttempts }: ErrorModel): void {
    this.refusal.set({ text: ErrorText, attempts: describeAttempts(Number(LeftAttempts)) });
  }
}
