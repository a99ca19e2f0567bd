import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalLayerComponent } from './modal-layer';

@Component({
  imports: [ModalLayerComponent],
  template: `<modal-layer [(visible)]="open"><h2 modal-layer-header>Выберите счёт</h2></modal-layer>`,
  host: { class: 'ion-page' },
})
class Page {
  readonly open = signal(true);
}

it('A sheet goes when another page covers its own', async () => {
  const page = TestBed.createComponent(Page);
  await page.whenStable();
  expect(document.querySelector('.dialog-layers h2')?.textContent).toBe('Выберите счёт');

  page.nativeElement.dispatchEvent(new CustomEvent('ionViewWillLeave'));
  expect(page.componentInstance.open()).toBe(false);
});
