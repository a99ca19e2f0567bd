import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-dialogs-section',
  imports: [SectionPage],
  template: `<vn-section title="Диалоги"></vn-section>`,
})
export class DialogsSection {}
