import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { of } from 'rxjs';
import { ActionOutcome } from '@/documents';
import { AccountModel, CardModel, ProductSelectItem } from '@/products';
import { ClientRequestFormManager, ClientRequestFormModel, ParamValue } from '@/requests';
import { logInFor } from '@/testing';
import { CardSmsInformComponent } from './card-sms-inform';
import { SmsInformFormModel } from './sms-inform-form-model';

const [first, second, third] = ['9120000001', '79120000002', '79120000003'];
const feeAccounts = [new ProductSelectItem(new AccountModel({ id: '1', number: '407' }))];
const common = { AccComission: '407', CardNumber: '2200' };

const cardWith = (smsInformPhones?: string[]) =>
  new CardModel({ id: '7', cardNumber: '2200', smsInformOn: !!smsInformPhones, smsInformPhones });
const byKey = (values: readonly ParamValue[]) =>
  Object.fromEntries(values.map(({ key, value }) => [key, value]));

describe('the form', () => {
  it('names stored phones as the bank keeps them', () => {
    const form = new SmsInformFormModel(cardWith([first, '', second]), feeAccounts);
    const [row] = form.PhoneControls;
    form.toggleEditMode(row);
    row.Control.setValue(third);
    expect(byKey(form.toChanging(row))).toEqual({
      ...common,
      Operation: 'EDIT',
      PhoneOld: [first],
      PhoneNew: [third],
    });
    expect(byKey(form.toRemoving(row))).toEqual({ ...common, Operation: 'DEL', PhoneOld: [first] });
    expect(byKey(form.toSwitchingOff())).toEqual({ ...common, Operation: 'DEL', PhoneOld: [first, second] });
  });

  it('adds only new phones, up to three in all, and forgets a change that was left', () => {
    const form = new SmsInformFormModel(cardWith([first, second]), feeAccounts);
    form.toggleEditMode(form.PhoneControls[0]);
    form.PhoneControls[0].Control.setValue('79990000000');
    form.addPhoneControl();
    expect([form.checkValid(), form.canAddPhone]).toEqual([false, false]);
    form.PhoneControls[2].Control.setValue(third);
    expect(form.checkValid()).toBe(true);
    expect(byKey(form.toAdding())).toEqual({ ...common, Operation: 'ADD', PhoneNew: [third] });
  });

  it('charges the chosen account only for phones that are added', () => {
    const other = new ProductSelectItem(new AccountModel({ id: '2', number: '408' }));
    const form = new SmsInformFormModel(cardWith([first]), [...feeAccounts, other]);
    form.addPhoneControl();
    form.feeAccount.setValue(other);
    expect(byKey(form.toAdding())['AccComission']).toBe('408');
    form.removePhoneControl(form.PhoneControls[1]);
    expect(byKey(form.toRemoving(form.PhoneControls[0]))['AccComission']).toBe('407');
  });

  it('sends nothing without an account for the fee', () => {
    const form = new SmsInformFormModel(cardWith([second]), []);
    expect([form.checkValid(), form.showSelectAcc]).toEqual([false, true]);
  });
});

describe('the widget', () => {
  async function show(card: CardModel, result?: ActionOutcome['result']) {
    const [filed, opened] = [[] as unknown[], [] as string[]];
    const manager = {
      initialize: (request: ClientRequestFormModel) =>
        of(Object.assign(request, { getComissionAccounts: () => feeAccounts })),
      applyAndTell: async (request: ClientRequestFormModel) => {
        filed.push(byKey(request.ParamValues)['Operation']);
        return result && { result };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ClientRequestFormManager, useValue: manager },
        { provide: NavController, useValue: { navigateForward: (url: string) => opened.push(url) } },
      ],
    });
    logInFor('1');
    const fixture = TestBed.createComponent(CardSmsInformComponent);
    fixture.componentRef.setInput('model', card);
    await fixture.whenStable();
    const element = fixture.nativeElement as HTMLElement;
    const toggle = element.querySelector<HTMLInputElement>('switch-toggle-control input')!;
    return { fixture, element, toggle, filed, opened };
  }

  it.each([
    ['sent', ['/cabinet/claims']],
    ['unsent', []],
    [undefined, []],
  ] as const)(
    'after a switching off that came to %s shows what the bank has, and opens %j',
    async (result, pages) => {
      const { toggle, filed, opened } = await show(cardWith([second]), result);
      toggle.click();
      await vi.waitFor(() => expect([filed, toggle.checked, opened]).toEqual([['DEL'], true, pages]));
    },
  );

  it('files nothing when a card without SMS is switched on and off again', async () => {
    const { fixture, element, toggle, filed } = await show(cardWith());
    toggle.click();
    await fixture.whenStable();
    expect(element.querySelectorAll('vn-sms-phone-row')).toHaveLength(1);
    toggle.click();
    await fixture.whenStable();
    expect([filed, element.querySelector('vn-sms-phone-row')]).toEqual([[], null]);
  });

  it('offers a phone to a card whose SMS are on without any', async () => {
    expect((await show(cardWith([]))).element.textContent).toContain('Добавить номер');
  });
});
