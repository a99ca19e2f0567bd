import { Observable, firstValueFrom, map } from 'rxjs';

/** Whether a dialog's stream delivers, which is how it says yes. */
export function saysYes(question: Observable<void>): Promise<boolean> {
  return firstValueFrom(question.pipe(map(() => true)), { defaultValue: false });
}
