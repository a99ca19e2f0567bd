import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Observable, interval, of, switchMap } from 'rxjs';
import { WebStorage } from '@/core/storage';
import { Phone } from '@/platform';
import { IconComponent, UiButtonComponent } from '@/ui/kit';
import { CompanyData, UserService } from '@/user';
import type { BannerModel } from './banner-model';
import { BannerService } from './banner-service';
import { BannerSettings } from './banner-settings';

/** Milliseconds for which the folded block shows one offer's picture. */
const rotationTime = 10_000;
/** In pixels, as in the styles. */
const slideWidth = 246;
const noOffersKey = 'NO_OFFERS';

/** The bank's offers: one line with a changing picture, which unfolds into slides. Without offers it is nothing. */
@Component({
  selector: 'banners',
  imports: [IconComponent, UiButtonComponent],
  templateUrl: './banners.html',
  styleUrl: './banners.css',
})
export class BannersComponent {
  private readonly userService = inject(UserService);
  private readonly bannerService = inject(BannerService);
  private readonly phone = inject(Phone);
  private readonly offers = new CompanyData({ load: () => this.loadOffers() });
  private readonly storage = new WebStorage();
  private readonly slides = viewChild<ElementRef<HTMLElement>>('slides');

  protected readonly banners = computed(() => this.offers.value() ?? []);
  /** The first answer is on its way. Where there was nothing the last time, no place is kept for it. */
  protected readonly isWaiting = computed(
    () => this.offers.isLoading() && !this.offers.value() && !this.storage.getValue(noOffersKey),
  );
  protected readonly bannerActiveNumber = linkedSignal({ source: this.banners, computation: () => 0 });
  /** The slide that the user last brought to the centre. */
  protected readonly ActiveSlideIdx = linkedSignal({ source: this.banners, computation: () => 0 });
  protected readonly ShowBanners = signal(false);

  constructor() {
    effect(() => {
      const offers = this.offers.value();
      if (offers) {
        this.storage.setValue(noOffersKey, !offers.length);
      }
    });
    interval(rotationTime)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.toggleBanner(1));
    afterRenderEffect(() =>
      this.slides()?.nativeElement.scrollTo({ left: untracked(this.ActiveSlideIdx) * slideWidth }),
    );
  }

  /** Shows the next offer's picture or, with -1, the one before; at either end it goes on from the other. */
  toggleBanner(step: 1 | -1): void {
    const count = this.banners().length || 1;
    this.bannerActiveNumber.update((index) => (index + step + count) % count);
  }

  protected changeActiveSlideIdx({ scrollLeft }: HTMLElement): void {
    this.ActiveSlideIdx.set(Math.round(scrollLeft / slideWidth));
  }

  protected openLink(link: string): void {
    this.phone.browser.open(link, '_system');
  }

  private loadOffers(): Observable<BannerModel[]> {
    if (!BannerSettings.Instance.Enabled.BannerCrm) {
      return of([]);
    }
    return this.userService
      .getOrganization()
      .pipe(
        switchMap(({ ExtCorporateRef, BranchCodeRef }) =>
          this.bannerService.getCrmBanner(ExtCorporateRef, BranchCodeRef),
        ),
      );
  }
}
