/*
 * Draws a table of contents as links, taking the entries from the route data that routesOf fills
 * in. The links are relative to the current route, so the page doesn't need to know where its
 * routes are mounted.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute, RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IconComponent } from '@/ui/kit';
import { KitSection } from '@/ui/showcase';

/** For developers: everything that pages are made of, a screen for each family. */
@Component({
  selector: 'vn-kit-page',
  imports: [IconComponent, IonContent, RouterLink],
  template: `
    <ion-content>
      <main class="stack kit">
        <h1>Из чего сделаны страницы</h1>
        <nav class="card">
          @for (section of sections; track section.path) {
            <a class="row" [routerLink]="section.path">
              <span class="row__text">{{ section.title }}</span>
              <vn-icon name="right" />
            </a>
          }
        </nav>
      </main>
    </ion-content>
  `,
  styles: `
    .kit {
      padding: var(--s5) var(--s4);
    }
  `,
})
export class KitPage {
  /**
   * One snapshot is enough, as this route's data is static. The cast isn't checked at run time: a
   * route without a 'sections' key would give undefined here.
   */
  protected readonly sections = inject(ActivatedRoute).snapshot.data['sections'] as KitSection[];
}
