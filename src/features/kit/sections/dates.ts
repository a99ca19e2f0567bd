import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-dates-section',
  imports: [SectionPage],
  template: `<vn-section title="Даты"></vn-section>`,
})
export class DatesSection {}
