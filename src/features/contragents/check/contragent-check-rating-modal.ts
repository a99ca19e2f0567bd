import { Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { catchError, finalize, forkJoin, map, of, switchMap, throwIfEmpty } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { ifItComes } from '@/core/utilities';
import { ContragentRatingModel, ContragentRatingService } from '@/payments/rating';
import { ModalComponentBase, ModalService } from '@/ui/dialogs';
import { GenericControlComponent } from '@/ui/forms';
import { AlertComponent, EmptyListComponent, IconComponent, UiButtonComponent } from '@/ui/kit';
import { ContragentCheckInnForm } from './contragent-check-inn-form';

/** What came of checking an INN. Without a rating the check has failed. */
interface Check {
  readonly inn: string;
  readonly rating?: ContragentRatingModel;
  /** Whether the directory has this INN; unknown in the free modes. */
  readonly IsExist?: boolean;
  readonly isAdding?: boolean;
}

/** Checks one INN after another, and takes those that the user wants into the directory. */
@Component({
  selector: 'vn-contragent-check-rating-modal',
  imports: [AlertComponent, EmptyListComponent, GenericControlComponent, IconComponent, UiButtonComponent],
  templateUrl: './contragent-check-rating-modal.html',
  styles: `
    .row {
      flex-wrap: nowrap;
      align-items: start;
      padding-inline: 0;
      overflow-wrap: anywhere;
    }
    .row > vn-icon {
      color: var(--ink-3);
    }
  `,
})
export class ContragentCheckRatingModal extends ModalComponentBase {
  protected readonly form = new ContragentCheckInnForm();
  /** The newest first. */
  protected readonly checks = signal<readonly Check[]>([]);
  protected readonly isChecking = signal(false);
  protected readonly isAlreadyRequested = signal(false);
  protected readonly isNotFound = signal(false);

  private readonly ratingService = inject(ContragentRatingService);
  private readonly modalService = inject(ModalService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly mode = toSignal(this.ratingService.getUserConturFocusMode());

  protected submitForm(): void {
    if (this.form.checkValid()) {
      this.checkInn(this.form.inn.getValue() ?? '');
    }
  }

  /** An INN whose check has failed may be asked again. */
  protected checkInn(inn: string): void {
    if (this.isChecking()) {
      return;
    }
    this.isAlreadyRequested.set(this.checks().some((check) => check.inn === inn && check.rating));
    if (this.isAlreadyRequested()) {
      return;
    }
    const isPaid = this.mode() === 'demo' || this.mode() === 'paid';
    this.isChecking.set(true);
    forkJoin([
      this.ratingService.getRating(inn).pipe(
        throwIfEmpty(),
        // The service says 404 of an INN that it doesn't know.
        catchError(({ StatusCode }: ErrorModel) => of(StatusCode === 404 ? undefined : ('failed' as const))),
      ),
      // Without an answer it counts as new for now: before it is added, the directory is asked again.
      isPaid ? ifItComes(this.ratingService.checkContragentExistence(inn)).pipe(map(Boolean)) : of(undefined),
    ])
      .pipe(
        finalize(() => this.isChecking.set(false)),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe({
        next: ([rating, IsExist]) => {
          this.isNotFound.set(!rating);
          if (rating) {
            const check = rating === 'failed' ? { inn } : { inn, rating, IsExist };
            this.checks.update((checks) => [check, ...checks.filter((other) => other.inn !== inn)]);
          }
        },
        error: (error: unknown) => this.modalService.showError(error),
      });
  }

  protected createContragent(inn: string): void {
    const { rating, isAdding } = this.checks().find((check) => check.inn === inn) ?? {};
    if (!rating || isAdding) {
      return;
    }
    this.change(inn, { isAdding: true });
    // An earlier try may have added it without an answer.
    this.ratingService
      .checkContragentExistence(inn)
      .pipe(
        switchMap((exists) => (exists ? of(undefined) : this.ratingService.createContragent(rating))),
        finalize(() => this.change(inn, { isAdding: false })),
      )
      .subscribe({
        next: () => this.change(inn, { IsExist: true }),
        error: (error: unknown) => this.modalService.showError(error),
      });
  }

  private change(inn: string, changes: Partial<Check>): void {
    this.checks.update((checks) =>
      checks.map((check) => (check.inn === inn ? { ...check, ...changes } : check)),
    );
  }
}
