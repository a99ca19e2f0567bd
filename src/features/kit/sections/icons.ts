import { Component } from '@angular/core';
import { IconComponent, IconName, icons } from '@/ui/kit';
import { SectionPage } from '../section-page';

@Component({
  selector: 'vn-icons-section',
  imports: [IconComponent, SectionPage],
  template: `
    <vn-section title="Значки">
      <ul class="card card_pad">
        @for (name of names; track name) {
          <li class="text-note"><vn-icon [name]="name" />{{ name }}</li>
        }
      </ul>
    </vn-section>
  `,
  styles: `
    ul {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(4.5rem, 1fr));
      gap: var(--s4) var(--s2);
    }
    li {
      display: grid;
      justify-items: center;
      gap: var(--s1);
    }
    vn-icon {
      color: var(--ink);
    }
  `,
})
export class IconsSection {
  protected readonly names = Object.keys(icons) as IconName[];
}
