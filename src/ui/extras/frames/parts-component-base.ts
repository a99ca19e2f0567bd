import { Directive, input } from '@angular/core';
import { asList } from '@/core/utilities';

type FramePart = 'Header' | 'Footer' | 'Aside';

/** A frame whose parts can be switched off: `disabledParts="Aside"`, or a list of them. */
@Directive()
export abstract class PartsComponentBase {
  readonly disabledParts = input<FramePart | readonly FramePart[]>();

  isPartEnabled(part: FramePart): boolean {
    return !asList(this.disabledParts()).includes(part);
  }
}
