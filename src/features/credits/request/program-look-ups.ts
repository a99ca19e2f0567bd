import { inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { CreditProgramService } from './credit-program-service';

function nameBy(field: 'Id' | 'Code') {
  return (value: string): Observable<string | undefined> =>
    inject(CreditProgramService)
      .getCreditProducts()
      .pipe(map((programs) => programs.find((program) => program[field] === value)?.Caption));
}

export const creditNameById = nameBy('Id');
export const creditNameByCode = nameBy('Code');
