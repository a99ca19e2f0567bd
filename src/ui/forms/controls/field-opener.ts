import { Component, input, output } from '@angular/core';
import { IconComponent } from '@/ui/kit';
import type { IconName } from '@/ui/kit';
import type { FieldOwner } from './control-base';
import { ControlFieldDirective } from './control-field';

/** A closed field whose value is chosen on a sheet: what is chosen stands inside, a tap opens the sheet. */
@Component({
  selector: 'vn-field-opener',
  imports: [ControlFieldDirective, IconComponent],
  templateUrl: './field-opener.html',
  styleUrl: './field-opener.css',
})
export class FieldOpenerComponent {
  readonly control = input.required<FieldOwner>();
  /** The sheet is open. */
  readonly expanded = input(false);
  /** What opens: a list, or a sheet of another kind. */
  readonly popup = input<'listbox' | 'dialog'>('listbox');
  readonly icon = input<IconName | null>('down');
  /** The choice can be taken back. */
  readonly clearable = input(false);

  readonly open = output<void>();
  readonly clear = output<void>();
}
