/*
 * Loads the card programs and shows them as a scrolled row of buttons with a pager below. Slides
 * and pager dots are drawn from the same list, so a slide's position in the track is also its
 * dot's index. Scrolling updates that index, and a tap gives the host the program's id.
 */
import { Component, booleanAttribute, inject, input, output, signal } from '@angular/core';
import { map } from 'rxjs';
import { LoadedComponent } from '@/ui/shell';
import { CompanyData } from '@/user';
import { CardIssueService } from './card-issue-service';
import { CardProgramItem } from './card-program-item';

/** The card programs on offer, as slides. */
@Component({
  selector: 'vn-cards-slider',
  imports: [LoadedComponent],
  template: `
    <vn-loaded
      [data]="items"
      failedTitle="Не удалось загрузить карты"
      emptyTitle="Сейчас банк не предлагает карт"
    >
      <div #track class="track" (scroll)="noteSlideInSight(track)">
        @for (item of items.value(); track item.Id) {
          <button
            type="button"
            class="card card_pad stack stack_close"
            (click)="toDetailsEvent.emit(item.Id)"
          >
            <span class="picture">
              <img alt="" [src]="item.ImageSrc" />
              @if (item.Mark) {
                <img class="system" alt="" width="50" height="30" [src]="item.Mark" />
              }
            </span>
            <span class="text-strong">{{ item.Info }}</span>
            <span class="text-small">{{ item.CardTypeCaption }}</span>
            @if (withButton()) {
              <span class="ui-btn ui-btn-secondary ui-btn-secondary_s">Заказать</span>
            }
          </button>
        }
      </div>
      <div class="pager">
        @for (item of items.value(); track item.Id) {
          <span [class.current]="$index === inSight()"></span>
        }
      </div>
    </vn-loaded>
  `,
  styleUrl: './cards-slider.css',
})
export class CardsSliderComponent {
  /** Each slide says "Заказать". */
  readonly withButton = input(false, { transform: booleanAttribute });
  /** The id of the program that was tapped. */
  readonly toDetailsEvent = output<string>();

  /**
   * The arrow puts off reading issueService, which is initialised further down; read directly here
   * it would still be undefined.
   */
  protected readonly items = new CompanyData({
    load: () => this.issueService.getProgCard().pipe(map(CardProgramItem.prepareData)),
  });
  /**
   * Zero-based index of the slide whose dot is marked current.
   */
  protected readonly inSight = signal(0);

  private readonly issueService = inject(CardIssueService);

  /**
   * Turns the scrolled share of the track into a slide index. The divisor is the largest
   * scrollLeft, so the share runs from 0 to 1. With five slides, scrollWidth 1200 and clientWidth
   * 400, a scrollLeft of 200 gives 200 / 800 * 4 = 1, and 300 gives 1.5, rounded to 2.
   */
  protected noteSlideInSight({ scrollLeft, scrollWidth, clientWidth, children }: HTMLElement): void {
    this.inSight.set(Math.round((scrollLeft / (scrollWidth - clientWidth)) * (children.length - 1)));
  }
}
