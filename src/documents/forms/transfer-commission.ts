import { signal } from '@angular/core';
import { Observable, firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CommissionResult } from '../service/calculations';

interface CommissionState {
  readonly isPending?: boolean;
  readonly amount?: number;
  readonly info?: string;
  readonly errorText?: string;
}

/** What the bank would charge for a transfer as its form stands: unknown, pending, known or failed. */
export class TransferCommission {
  private readonly held = signal<CommissionState>({});

  readonly state = this.held.asReadonly();

  /** An answer that is still on its way no longer counts. */
  set(state: CommissionState): void {
    this.held.set(state);
  }

  /** Takes the bank's answer, unless the form has changed or asked anew since. Never fails. */
  async follow(answer: Observable<CommissionResult>): Promise<void> {
    const pending = { isPending: true };
    this.set(pending);
    const state = await firstValueFrom(answer).then(
      ({ Success, Amount, CommissionInfo }) => (Success ? { amount: Amount, info: CommissionInfo } : {}),
      (error: unknown) => ({
        errorText: (error instanceof ErrorModel && error.ErrorText) || 'Ошибка расчета комиссии',
      }),
    );
    if (this.state() === pending) {
      this.set(state);
    }
  }
}
