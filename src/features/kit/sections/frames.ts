/*
 * Gives the page-frame samples their state: whether the menu is out, taken from the shared layout
 * service, and a local switch for the inverted look.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import {
  CabinetLayoutService,
  FormBodyComponent,
  LayoutFormWrapperComponent,
  VnPageContentComponent,
} from '@/ui/extras';
import { FormGroupComponent, UiButtonComponent } from '@/ui/kit';
import { NavbarComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-frames-section',
  imports: [
    FormBodyComponent,
    FormGroupComponent,
    LayoutFormWrapperComponent,
    NavbarComponent,
    Sample,
    SectionPage,
    UiButtonComponent,
    VnPageContentComponent,
  ],
  templateUrl: './frames.html',
  styles: `
    .menu {
      overflow-x: clip;
    }
  `,
})
export class FramesSection {
  protected readonly layout = inject(CabinetLayoutService);
  /**
   * Reads `layout`, so it must come after it. The value is false until the first event, and the
   * subscription ends with the component.
   */
  protected readonly hasMenu = toSignal(this.layout.toggleMenuEvent, { initialValue: false });
  protected readonly isInverted = signal(false);
}
