import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-choices-section',
  imports: [SectionPage],
  template: `<vn-section title="Выбор"></vn-section>`,
})
export class ChoicesSection {}
