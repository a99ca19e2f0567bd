import { TemplatePlanModel } from './template-plan-model';

const planOf = (record: object) => {
  const plan = new TemplatePlanModel();
  plan.fromDto({ planed: 'true', hour: '9', ...record });
  return plan;
};

it.each([
  [
    { trigger_type: 'QUARTER', month: '2', day: '15' },
    'Ежеквартально, 2-й месяц квартала, 15 число, в 09:00',
    'Месяц квартала: 2, Число: 15',
    { month: '2', day: '15', beginDate: '' },
  ],
  [
    { trigger_type: 'month', day: '5', notify_count: '1', notify_type: 'day' },
    'Ежемесячно, 5-е число, в 09:00',
    'Число: 5',
    { day: '5', beginDate: '', notifyCount: '1', notifyType: 'day' },
  ],
  [
    { trigger_type: 'week', day: '7', begin_date: '2025-03-01' },
    'Еженедельно, 7-й день недели, в 09:00',
    'День недели: Воскресенье',
    { day: '7', beginDate: '2025-03-01' },
  ],
  [
    { trigger_type: 'onetime', end_date: '2025-03-01T00:00:00', notify_count: '2' },
    'Разовый платеж, 1 марта 2025, в 09:00',
    'Дата: 1 марта 2025',
    { endDate: '2025-03-01' },
  ],
])('describes %j and asks for the same again', (record, line, details, request) => {
  const plan = planOf(record);
  expect(plan.PlanInfo).toBe(line);
  expect(plan.PlanInfoTable.map(({ Title, Value }) => `${Title}: ${Value}`).join()).toContain(
    details.replaceAll(', ', ','),
  );
  const { trigger_type: type } = record;
  expect(plan.toDto('1')).toEqual({
    templateId: '1',
    triggerType: type.toLowerCase(),
    hour: '9',
    ...request,
  });
});

it('knows a plan only by the word of the bank', () => {
  expect(planOf({ planed: true, trigger_type: 'day' })).toMatchObject({ Planned: false, PlanInfo: '' });
  expect(planOf({ trigger_type: 'day', hour: '0' }).PlanInfo).toBe('Ежедневно, в 00:00');
});
