import { TestBed } from '@angular/core/testing';
import { BlockInfoComponent } from './block-info';

it("shows the bank's words as text, with their line breaks", async () => {
  const dialog = TestBed.createComponent(BlockInfoComponent);
  dialog.componentRef.setInput('block', {
    blockTypeCaption: '<img src=x>',
    blockAddInfo: '<a href=y>ФНС</a> &quot;Юг&quot;<br>№ 5\nот 14.04',
  });
  await dialog.whenStable();
  const content = (dialog.nativeElement as HTMLElement).querySelector('.modal__content');
  expect([...(content?.querySelectorAll('p *') ?? [])].map(({ tagName }) => tagName)).toEqual(['BR', 'BR']);
  expect(content?.textContent).toContain('<a href=y>ФНС</a> "Юг"№ 5');
});
