/*
 * Feeds samples of touch and focus behaviour: swiping, pulling to refresh, clicks inside and
 * outside an element. The directives detect the gestures, and the class records results in signals
 * so that the page can show what happened. Only the refresh has logic of its own, as it must tell
 * the refresher when the work is over.
 */
import { Component, signal } from '@angular/core';
import { Subject } from 'rxjs';
import {
  ClickinDirective,
  ClickoutDirective,
  ConvertIconDirective,
  FocusOninitDirective,
  FocusableDirective,
  HighlightDirective,
  KeyboardFluidLayoutDirective,
  PullRefresherComponent,
  SwipeMenuComponent,
  SwipeMenuContentDirective,
} from '@/ui/extras';
import { MoneyComponent, UiButtonComponent } from '@/ui/kit';
import { ContentComponent, PageContentComponent } from '@/ui/shell';
import { Sample, SectionPage } from '@/ui/showcase';

@Component({
  selector: 'vn-gestures-section',
  imports: [
    ClickinDirective,
    ClickoutDirective,
    ContentComponent,
    ConvertIconDirective,
    FocusOninitDirective,
    FocusableDirective,
    HighlightDirective,
    KeyboardFluidLayoutDirective,
    MoneyComponent,
    PageContentComponent,
    PullRefresherComponent,
    Sample,
    SectionPage,
    SwipeMenuComponent,
    SwipeMenuContentDirective,
    UiButtonComponent,
  ],
  templateUrl: './gestures.html',
  styleUrl: './small-screen.css',
  styles: `
    .chips {
      justify-content: safe center;
    }
    .envelope {
      height: var(--tap);
    }
    .tall {
      height: 400px;
    }
    input {
      width: 100%;
      min-height: var(--tap);
      padding-inline: var(--s3);
      border: 1px solid var(--ink-3);
      border-radius: var(--r-field);
    }
  `,
})
export class GesturesSection {
  protected readonly accounts = [
    { name: 'Основной', balance: 1284350.2 },
    { name: 'Налоговый', balance: 56900 },
    { name: 'Резервный', balance: 50000 },
  ];
  protected readonly shownAccount = signal(0);
  protected readonly refreshes = signal(0);
  protected readonly lastClick = signal('не было');
  protected readonly isFocused = signal(false);
  /**
   * A plain Subject keeps no last value, so a request for focus reaches only those already
   * subscribed.
   */
  protected readonly focusSearch = new Subject<boolean>();

  protected refresh(refresher: PullRefresherComponent): void {
    this.refreshes.update((count) => count + 1);
    // Stands in for a load of a second and a half. The refresher is not told of the end in any
    // other way here, so dropping this call would leave the refresh unfinished.
    setTimeout(() => refresher.complete(), 1500);
  }
}
