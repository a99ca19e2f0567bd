/*
 * Checks which requests `AtmService` sends and which lists it keeps, with the replies and the
 * user's organization faked. `open` sets the service up for a test, and `asked` gives the requests
 * sent so far in readable form.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { applySettings } from '@/core/settings';
import { TestRequests } from '@/testing';
import { UserService } from '@/user';
import { AtmService } from './atm-service';

function open(organization: object = {}) {
  const requests = new TestRequests(({ url }) =>
    url.includes('service=atms')
      ? ['ATM', 'DEP'].map((typecode) => ({ typecode, addr: typecode, latitude: 1, longitude: 1 }))
      : [],
  );
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      { provide: UserService, useValue: { getOrganization: () => of(organization) } },
    ],
  });
  // Only the first `service=` is cut off. The query may hold `office_service=`, which contains the
  // same text, so the remaining parts are joined again.
  const asked = () =>
    requests.sent.map(({ url }) => decodeURIComponent(url.split('service=').slice(1).join('service=')));
  return { service: TestBed.inject(AtmService), asked };
}

it('keeps the two full lists apart, and no narrowed one', async () => {
  const { service, asked } = open();
  // Each load runs twice. The full lists send one request each, while `{}` already counts as a
  // narrowed search and sends two, which makes four.
  for (const load of [() => service.getAtm(), () => service.getAllCityAtms(), () => service.getAtm({})]) {
    await firstValueFrom(load());
    await firstValueFrom(load());
  }
  expect(asked()).toEqual(['atms', 'atms_city', 'atms', 'atms']);
});

it('finds the office of a code, not the machine in its hall', async () => {
  // Set before `open`, because the service takes its options when it is created. The faked reply
  // lists the ATM first, so taking simply the first point would fail here.
  applySettings({ atm: { basic: { branchCodes: ['DEP'] } } });
  const { service, asked } = open();
  expect((await firstValueFrom(service.getBranchByAbsCode('0105')))?.Addr).toBe('DEP');
  expect(await firstValueFrom(service.getBranchByAbsCode(''))).toBeUndefined();
  expect(asked()).toEqual([
    'atms&office_service=Расчетно-кассовое обслуживание&abs_code=0105&abs_code_strict=true',
  ]);
});

it.each([
  [{}, false, 'Москва'],
  [{ LawCity: 'Ялта', LawRegion: 'Крым' }, false, 'Ялта'],
  [{ LawCity: 'Ялта', LawRegion: 'Крым' }, true, 'Крым'],
])('looks for %j with useLawRegion %s in %s', async (organization, useLawRegion, territory) => {
  applySettings({ atm: { basic: { useLawRegion } } });
  const { service, asked } = open(organization);
  await firstValueFrom(service.getAtmsByLawCity());
  expect(asked()).toEqual([`atms&office_territory=${territory}`]);
});
