import { TestBed } from '@angular/core/testing';
import { Phone } from '@/platform';
import { InnerLinkComponent } from './inner-link';

it('Links in a text open inside the app, and nothing in it runs', async () => {
  const opened: string[] = [];
  TestBed.configureTestingModule({
    providers: [{ provide: Phone, useValue: { browser: { open: (url: string) => opened.push(url) } } }],
  });
  const page = TestBed.createComponent(InnerLinkComponent);
  page.componentRef.setInput(
    'textLink',
    'Прочтите <a href="https://bank.test/rules"><b>правила</b></a> и <a href="javascript:alert(1)">это</a><img src=x onerror="alert(1)">',
  );
  await page.whenStable();

  const element: HTMLElement = page.nativeElement;
  element.querySelector('b')!.click();
  element.querySelectorAll('a')[1].click();
  expect(opened).toEqual(['https://bank.test/rules']);
  expect(element.innerHTML).not.toContain('onerror');
});
