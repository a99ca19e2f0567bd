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
