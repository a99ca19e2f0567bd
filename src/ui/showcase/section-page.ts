import { Component, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IconComponent, LongTitleComponent } from '@/ui/kit';

/** The frame of a section: put a `<vn-sample title="…">` in it for each state. */
@Component({
  selector: 'vn-section',
  imports: [IconComponent, IonContent, LongTitleComponent, RouterLink],
  template: `
    <header>
      <a routerLink=".." aria-label="Назад"><vn-icon name="back" /></a>
      <h1>
        <vn-long-title>{{ title() }}</vn-long-title>
      </h1>
    </header>
    <ion-content>
      <main class="stack"><ng-content /></main>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    header {
      display: flex;
      align-items: center;
      gap: var(--s2);
      min-height: 56px;
      padding: 0 var(--s2);
      background: var(--dark);
      color: var(--on-dark);
    }
    a {
      display: grid;
      place-items: center;
      width: 44px;
      height: 44px;
      color: inherit;
    }
    h1 {
      flex: 1;
      min-width: 0;
    }
    main {
      padding: var(--s4);
    }
  `,
})
export class SectionPage {
  readonly title = input.required<string>();
}

/** One piece in one state, with a word on what it shows. */
@Component({
  selector: 'vn-sample',
  template: `
    <h2 class="text-small">{{ title() }}</h2>
    <ng-content />
  `,
  styles: `
    :host {
      display: block;
    }
    h2 {
      margin-bottom: var(--s2);
    }
  `,
})
export class Sample {
  readonly title = input.required<string>();
}
