import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { Breadcrumb } from './breadcrumb';
import { BreadcrumbsService } from './breadcrumbs-service';

async function open(url: string) {
  const template = new Breadcrumb('Шаблон');
  const pages = [
    { path: 'rub/:id', data: { breadcrumb: 'Рублевый платёж' }, children: [{ path: 'info', children: [] }] },
    { path: 'template', resolve: { breadcrumb: () => template.resolve() }, children: [] },
    { path: 'closed', canActivate: [() => false], children: [] },
  ];
  TestBed.configureTestingModule({
    providers: [provideRouter([{ path: 'cabinet', children: [{ path: '', children: pages }] }])],
  });
  const trails: string[][] = [];
  TestBed.inject(BreadcrumbsService).AllBreadcrumbs.subscribe((trail) =>
    trails.push(trail.map(({ Label, Url }) => `${Url} ${Label}`.trim())),
  );
  const router = TestBed.inject(Router);
  await router.navigateByUrl(url);
  return { template, trails, router };
}

it('has a step for each level, named only by its own route', async () => {
  const { trails, router } = await open('/cabinet/rub/7/info?accId=1');
  await router.navigateByUrl('/cabinet/closed');
  expect(trails).toEqual([
    [],
    ['/cabinet', '/cabinet', '/cabinet/rub/7 Рублевый платёж', '/cabinet/rub/7/info'],
  ]);
});

it('follows a step that is renamed, as long as it is in the trail', async () => {
  const { template, trails, router } = await open('/cabinet/template');
  template.Label = 'Аренда';
  expect(trails.at(-1)?.at(-1)).toBe('/cabinet/template Аренда');

  await router.navigateByUrl('/cabinet/rub/7/info');
  trails.length = 0;
  template.Label = 'Связь';
  expect(trails).toEqual([]);
});
