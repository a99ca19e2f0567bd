import { NgComponentOutlet } from '@angular/common';
import { Component, Injectable, Type, inject, input, resource } from '@angular/core';

/** Beside the company's name, or beside the page's buttons. */
export type MainPageSlot = 'header' | 'actions';

/** What features show on the main page. They add it in their `cabinet.ts`; it is loaded when the page is there. */
@Injectable({ providedIn: 'root' })
export class MainPageSlots {
  private readonly loaders: Record<MainPageSlot, (() => Promise<Type<unknown>>)[]> = {
    header: [],
    actions: [],
  };

  add(slot: MainPageSlot, load: () => Promise<Type<unknown>>): void {
    this.loaders[slot].push(load);
  }

  /** A component that can't be loaded keeps no other away. */
  async load(slot: MainPageSlot): Promise<Type<unknown>[]> {
    const results = await Promise.allSettled(this.loaders[slot].map((load) => load()));
    return results.flatMap((result) => (result.status === 'fulfilled' ? [result.value] : []));
  }
}

@Component({
  selector: 'vn-main-page-slot',
  imports: [NgComponentOutlet],
  template: `
    @for (component of components.value(); track component) {
      <ng-container [ngComponentOutlet]="component" />
    }
  `,
  styles: `
    :host {
      display: flex;
      gap: var(--s2);
    }
    :host(:empty) {
      display: none;
    }
  `,
})
export class MainPageSlotComponent {
  readonly name = input.required<MainPageSlot>();

  private readonly slots = inject(MainPageSlots);
  protected readonly components = resource({
    params: () => this.name(),
    loader: ({ params }) => this.slots.load(params),
  });
}
