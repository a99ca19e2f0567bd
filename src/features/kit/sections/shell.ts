import { Component } from '@angular/core';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-shell-section',
  imports: [SectionPage],
  template: `<vn-section title="Шапка и страницы"></vn-section>`,
})
export class ShellSection {}
