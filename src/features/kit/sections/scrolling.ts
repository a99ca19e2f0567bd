/*
 * Supplies a page of scroll directives with text to scroll through and with signals for what the
 * template shows. The markup lives in a separate file, while the sticky headers and the two-column
 * grid are styled here.
 */
import { Component, signal } from '@angular/core';
import {
  CompactNavbarDirective,
  ContentScrollDirective,
  FixedScrollDirective,
  NavbarStylingDirective,
  ScrollToDirective,
  SlimScrollDirective,
  StickyScrollDirective,
  WebScrollDirective,
} from '@/ui/extras';
import { UiButtonComponent } from '@/ui/kit';
import { ContentComponent, NavbarComponent, PageContentComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';

/**
 * The z-index keeps the sticky header above content that passes beneath it.
 */
@Component({
  selector: 'vn-scrolling-section',
  imports: [
    CompactNavbarDirective,
    ContentComponent,
    ContentScrollDirective,
    FixedScrollDirective,
    NavbarComponent,
    NavbarStylingDirective,
    PageContentComponent,
    Sample,
    ScrollToDirective,
    SectionPage,
    SlimScrollDirective,
    StickyScrollDirective,
    UiButtonComponent,
    WebScrollDirective,
  ],
  templateUrl: './scrolling.html',
  styleUrl: './small-screen.css',
  styles: `
    .header_transform {
      position: sticky;
      z-index: 1;
      top: 0;
      transition: background-color var(--fast);
    }
    .header_fill,
    .has-arrived {
      background: var(--dark);
      color: var(--on-dark);
    }
    .month {
      position: sticky;
      top: 0;
      padding: var(--s2);
    }
    .columns {
      display: grid;
      grid-template-columns: minmax(0, 1fr) minmax(0, 1fr);
      gap: var(--s3);
    }
  `,
})
export class ScrollingSection {
  /**
   * Indexes 0 to 29 become payments 1 to 30.
   */
  protected readonly lines = Array.from({ length: 30 }, (_, index) => `Платёж № ${index + 1}`);
  /**
   * The class sets this signal and the three after it only to their starting values; later updates
   * are left to the template.
   */
  protected readonly scrolled = signal(0);
  protected readonly read = signal(0);
  protected readonly steps = signal(0);
  protected readonly hasEnd = signal(false);
}
