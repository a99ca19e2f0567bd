import { BuiltInConfig, applySettings } from '@/core/settings';
import { DateUtils } from '@/core/utilities';
import { DateRange } from '@/ui/forms';
import { PayrollListModel } from './payroll-list-model';

it('looks for the same employee on a new day, and for nobody in a period that the user has chosen', () => {
  applySettings(BuiltInConfig);
  const { FilterModel: filter } = new PayrollListModel(() => []);
  filter.search.setValue('Орлов');
  const [today, tomorrow] = [new Date(), DateUtils.addDays(new Date(), 1)];
  filter.movePeriod(new DateRange({ from: today, to: tomorrow }), today);
  expect(filter.toModel().Search).toBe('Орлов');
  filter.period.setValue(new DateRange({ from: today, to: today }));
  expect(filter.toModel().Search).toBe('');
});
