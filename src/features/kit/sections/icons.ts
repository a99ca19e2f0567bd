/*
 * Draws the whole icon set with the name under each picture, followed by pictures that come from a
 * CSS class instead of the icon component. The grid is built from the set itself, so an icon added
 * there appears here without a change.
 */
import { Component } from '@angular/core';
import { IconComponent, IconName, icons } from '@/ui/kit';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-icons-section',
  imports: [IconComponent, Sample, SectionPage],
  template: `
    <vn-section title="Значки">
      <ul class="card card_pad">
        @for (name of names; track name) {
          <li class="text-note"><vn-icon [name]="name" />{{ name }}</li>
        }
      </ul>
      <vn-sample title="Картинки классом: проверка контрагента, недоступное">
        <div class="classes card card_pad">
          <i class="code-good"></i><i class="code-strange"></i><i class="code-bad"></i
          ><i class="code-loading"></i>
          <span class="isLocked">Кредит</span>
        </div>
      </vn-sample>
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
    .classes {
      display: flex;
      align-items: center;
      gap: var(--s4);
    }
    vn-icon {
      color: var(--ink);
    }
  `,
})
export class IconsSection {
  /**
   * `Object.keys` is typed as string[], hence the cast. It holds as long as `IconName` covers the
   * keys of `icons`.
   */
  protected readonly names = Object.keys(icons) as IconName[];
}
