import { inject } from '@angular/core';
import { map } from 'rxjs';
import type { LookUp } from '@/history';
import { AtmService } from './atm-service';

/** The address of the office that a document names by its code. */
export const branchByAbsCode: LookUp = (absCode) =>
  inject(AtmService)
    .getBranchByAbsCode(absCode)
    .pipe(map((branch) => branch?.Addr));
