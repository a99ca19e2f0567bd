/*
 * Checks that two taps in a row on an open menu pass on only the first action.
 */
import { TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import { DetailsActionComponent } from '@/ui/kit';
import { ContentMenuComponent } from './content-menu';

it('the menu of a page reports one action for each opening', () => {
  const fixture = TestBed.createComponent(ContentMenuComponent);
  // The input is required, so it needs a value before the first `detectChanges`. Empty will do:
  // the rows' event is raised by hand.
  fixture.componentRef.setInput('model', []);
  const reported: string[] = [];
  fixture.componentInstance.toAction.subscribe((action) => reported.push(action));
  fixture.detectChanges();
  (fixture.nativeElement as HTMLElement).querySelector('button')!.click();
  fixture.detectChanges();
  const rows = fixture.debugElement.query(By.directive(DetailsActionComponent));
  rows.triggerEventHandler('toAction', 'sign');
  // Choosing 'sign' has already set `ShowMenu` to false, so this one is dropped.
  rows.triggerEventHandler('toAction', 'delete');
  expect(reported).toEqual(['sign']);
});
