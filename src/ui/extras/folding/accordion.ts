import { Directive, booleanAttribute, input } from '@angular/core';

/** A block that something else opens and closes. While it is open it is as high as what it holds at that time. */
@Directive({
  selector: '[accordion]',
  host: {
    style: 'overflow: hidden; interpolate-size: allow-keywords; transition: height var(--calm) ease-in-out',
    '[style.height]': 'accordion() ? "auto" : "0px"',
    '[attr.inert]': 'accordion() ? null : ""',
  },
})
export class AccordionDirective {
  readonly accordion = input(false, { transform: booleanAttribute });
}
