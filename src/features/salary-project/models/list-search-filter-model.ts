import { signal } from '@angular/core';
import { debounceTime } from 'rxjs';
import { toSearchUpperCase } from '@/core/utilities';
import { TextControlModel } from '@/ui/forms';

/** The search by name above a list of people. The list follows once the typing pauses. */
export class ListSearchFilterModel {
  readonly Search = new TextControlModel('Search', '', {
    placeholder: 'Поиск',
    showLabel: false,
    maxLength: 100,
  });
  /** The search has taken effect. */
  readonly OnChange = this.Search.ValueChanges.pipe(debounceTime(100));

  private readonly wanted = signal('');

  constructor() {
    this.OnChange.subscribe((text) => this.wanted.set(toSearchUpperCase(text)));
  }

  finds(fullName: string): boolean {
    return toSearchUpperCase(fullName).includes(this.wanted());
  }

  resetFilter(): void {
    this.Search.setValue('');
    this.wanted.set('');
  }
}
