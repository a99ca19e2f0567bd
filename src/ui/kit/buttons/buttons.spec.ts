import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActionButtonModel } from './action-button-model';
import { ButtonComponent } from './button';
import { UiButtonComponent } from './ui-button';

@Component({
  imports: [ButtonComponent, UiButtonComponent],
  template: `
    <vn-ui-button [model]="model" [enabled]="enabled()" [loading]="loading()" (onClick)="taps.push($event)" />
    <vn-button [model]="model" [enabled]="enabled()" [loading]="loading()" (onClick)="taps.push($event)" />
  `,
})
class Host {
  readonly model = new ActionButtonModel('sign_and_send', 'Подписать');
  readonly enabled = signal(true);
  readonly loading = signal(false);
  readonly taps: unknown[] = [];
}

it('Buttons report their action only while they are enabled and not at work', async () => {
  const page = TestBed.createComponent(Host);
  const { enabled, loading, taps } = page.componentInstance;
  const tapBoth = async () => {
    await page.whenStable();
    // An event of its own, since the browser drops a click on a disabled button but not what a script or a key does.
    for (const button of page.nativeElement.querySelectorAll('button')) {
      button.dispatchEvent(new MouseEvent('click'));
    }
  };

  await tapBoth();
  expect(taps).toEqual(['sign_and_send', 'sign_and_send']);

  loading.set(true);
  await tapBoth();
  loading.set(false);
  enabled.set(false);
  await tapBoth();
  expect(taps).toHaveLength(2);
});

@Component({
  imports: [UiButtonComponent],
  template: `
    <div role="radiogroup" [attr.aria-invalid]="isTouched() || null"><input type="radio" /></div>
    <vn-ui-button [form]="form" (onClick)="sent.push(1)">Отправить</vn-ui-button>
  `,
  host: { class: 'ion-page' },
})
class Page {
  readonly isFilled = signal(false);
  readonly isTouched = signal(false);
  readonly sent: number[] = [];
  protected readonly form = {
    Valid: false,
    checkValid: () => this.isFilled(),
    markAsTouched: () => this.isTouched.set(true),
  };
}

it('The button of a form that lacks something can be reached, and leads to what is missing', async () => {
  const page = TestBed.createComponent(Page);
  const element = page.nativeElement as HTMLElement;
  document.body.append(element);
  await page.whenStable();
  const button = element.querySelector('button')!;
  expect([button.ariaDisabled, button.disabled]).toEqual(['true', false]);

  button.click();
  await vi.waitFor(() => expect(document.activeElement).toBe(element.querySelector('input')));
  expect(page.componentInstance.sent).toEqual([]);

  // The form looks at its fields a moment after the last key.
  page.componentInstance.isFilled.set(true);
  button.click();
  expect(page.componentInstance.sent).toHaveLength(1);
});
