import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-colours-section',
  imports: [SectionPage],
  template: `<vn-section title="Цвета и текст"></vn-section>`,
})
export class ColoursSection {}
