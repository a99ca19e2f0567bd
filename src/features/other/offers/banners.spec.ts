/*
 * Checks that toggleBanner goes round at both ends, judging by the picture that is rendered. The
 * setting has to be on before the component is created, because with it off the component loads no
 * offers; the replaced services answer at once.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { logInFor, provideTestPhone } from '@/testing';
import { UserService } from '@/user';
import { BannerService } from './banner-service';
import { BannerSettings } from './banner-settings';
import { BannersComponent } from './banners';

it('steps through the offers both ways, and past either end', async () => {
  BannerSettings.setOptions({ enabled: { bannerCrm: true } });
  const offers = [1, 2, 3].map((Id) => ({ Id, ImgSrc: `url("https://crm.test/${Id}.png")` }));
  TestBed.configureTestingModule({
    providers: [
      provideTestPhone({}),
      { provide: UserService, useValue: { getOrganization: () => of({}) } },
      { provide: BannerService, useValue: { getCrmBanner: () => of(offers) } },
    ],
  });
  logInFor('1');
  const fixture = TestBed.createComponent(BannersComponent);
  const shown = async () => {
    await fixture.whenStable();
    return (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.picture')!.style
      .backgroundImage;
  };
  const seen = [await shown()];
  for (const step of [-1, 1, 1] as const) {
    fixture.componentInstance.toggleBanner(step);
    seen.push(await shown());
  }
  // With three offers, -1 from index 0 gives (0 - 1 + 3) % 3 = 2, the third; the next step wraps
  // to index 0 and the last reaches index 1.
  expect(seen.map((picture) => Number(/(\d)\.png/.exec(picture)?.[1]))).toEqual([1, 3, 1, 2]);
});
