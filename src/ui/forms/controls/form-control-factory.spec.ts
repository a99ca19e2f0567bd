import { TestBed } from '@angular/core/testing';
import { ControlType } from '../models/control-type';
import { FORM_CONTROL_FACTORY_OPTIONS, FormControlFactory } from './form-control-factory';
import { SearchControlComponent } from './search-control';
import { SelectControlComponent } from './select-control';

it('a replaced text control draws numbers too, and the other kinds keep theirs', () => {
  TestBed.configureTestingModule({
    providers: [{ provide: FORM_CONTROL_FACTORY_OPTIONS, useValue: { text: SearchControlComponent } }],
  });
  const factory = TestBed.inject(FormControlFactory);
  const kinds = [ControlType.Text, ControlType.Number, ControlType.Select];
  expect(kinds.map((kind) => factory.getControl(kind))).toEqual([
    SearchControlComponent,
    SearchControlComponent,
    SelectControlComponent,
  ]);
});
