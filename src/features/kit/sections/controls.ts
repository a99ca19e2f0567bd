import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-controls-section',
  imports: [SectionPage],
  template: `<vn-section title="Поля"></vn-section>`,
})
export class ControlsSection {}
