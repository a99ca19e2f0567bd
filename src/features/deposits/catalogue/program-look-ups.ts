import { inject } from '@angular/core';
import { map } from 'rxjs';
import type { LookUp } from '@/history';
import type { DepositProgram } from './deposit-program';
import { DepositProgramService } from './deposit-program-service';

function lookUp(read: (program: DepositProgram) => string): LookUp {
  return (id) =>
    inject(DepositProgramService)
      .getDepositProgramById(id)
      .pipe(map((program) => program && read(program)));
}

export const depositNameById = lookUp(({ Caption, Description }) => Caption || Description);
export const depositCurrencyById = lookUp(({ CurrIsoCode }) => CurrIsoCode);
