import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-files-section',
  imports: [SectionPage],
  template: `<vn-section title="Файлы"></vn-section>`,
})
export class FilesSection {}
