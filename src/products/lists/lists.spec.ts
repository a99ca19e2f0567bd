/*
 * Renders the product lists, the create button and the generic item against fake requests and
 * checks them through their text, session storage and outputs. The setup before each test answers
 * requests from a fixed table of products, and a test can make one kind fail by naming it in
 * `failing`. The helpers render a component, read its text after change detection and press a
 * button by its label. Several tests keep two components alive, or create them one after the
 * other, to see that state is carried between them.
 */
import { Type } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular';
import { GlobalEventService } from '@/core/events';
import { applySettings } from '@/core/settings';
import { TestRequests, logInFor, provideTestPhone } from '@/testing';
import { ModalService } from '@/ui/dialogs';
import { AccountModel } from '../models/account-model';
import { CreditModel } from '../models/credit-model';
import { ProductType } from '../models/product-type';
import { ProductCreateButtonComponent } from './product-create-button';
import { ProductListComponent } from './product-list';
import { ProductItemRegistry, ProductListItemGenericComponent } from './product-list-item-generic';
import { ProductPlatesListComponent } from './product-plates-list';
import { ProductTableComponent } from './product-table';
import { AccountPlatesItemComponent } from './slides/account-plates-item';

/**
 * `more` is spread last and so wins over the defaults: the card's number 401 replaces the 402 that
 * its id would give, and equals the number of account 1.
 */
const product = (id: number, alias: string, more = {}) => ({
  id,
  alias,
  number: `40${id}`,
  currency: 'RUR',
  balance: '10',
  status: 'new',
  ...more,
});
/**
 * Keyed by the last segment of the request's path. The accounts come as an array and the other
 * kinds as a single object, and the tests expect products of both shapes to appear.
 */
const lists: Record<string, object> = {
  account: [product(1, 'Основной')],
  card: product(2, 'Для поездок', { number: '401', status: 'tmpblock' }),
  credit: product(3, 'На станок', { creditInformation: { openDate: '2026-01-10', outstandingAmount: '5' } }),
  deposit: product(4, 'Резерв'),
};
const modalService = { open: vi.fn(), showInfo: vi.fn() };
/**
 * The kind whose request throws. The fake reads it at each request, so a test can change it
 * between a load and its retry.
 */
let failing = '';

// Storage is emptied because the open groups are kept there, and the mocks are reset so that call
// counts and resolved values don't leak into the next test.
beforeEach(() => {
  failing = '';
  localStorage.clear();
  sessionStorage.clear();
  vi.resetAllMocks();
  // The slides scroll their track after rendering; an empty function is enough, as no test looks
  // at the position.
  Element.prototype.scrollTo = () => {};
  applySettings({ apiEndpoint: '/api/' });
  const requests = new TestRequests(({ url }) => {
    const kind = url.split('/').at(-1) ?? '';
    if (kind === failing) {
      throw new Error('Сбой');
    }
    // A known kind is wrapped under its own name, such as { deposit: … }; other requests get an
    // empty list.
    return kind in lists ? { [kind]: lists[kind] } : [];
  });
  // Accounts are registered under the name "plate" and nothing else is, which the last test relies
  // on.
  const plates = { Type: ProductType.Account, Components: { plate: AccountPlatesItemComponent } };
  TestBed.configureTestingModule({
    providers: [
      requests.providers,
      provideTestPhone({}),
      { provide: NavController, useValue: {} },
      { provide: ModalService, useValue: modalService },
      { provide: ProductItemRegistry, multi: true, useValue: plates },
    ],
  });
  logInFor('1');
});

function show<T>(component: Type<T>, inputs: object = {}): ComponentFixture<T> {
  const fixture = TestBed.createComponent(component);
  // Inputs are set before the first change detection, since a required input must have its value
  // by then.
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  fixture.detectChanges();
  return fixture;
}

function textOf(fixture: ComponentFixture<unknown>): string {
  // Change detection runs first, so that the text reflects signals changed since the last
  // rendering.
  fixture.detectChanges();
  return (fixture.nativeElement as HTMLElement).textContent;
}

async function showTable(): Promise<ComponentFixture<unknown>> {
  const table = show(ProductListComponent);
  // The title of the accounts' group appears once the products are loaded, also when another kind
  // has failed.
  await vi.waitFor(() => expect(textOf(table)).toContain('Счета и карты'));
  return table;
}

function press(fixture: ComponentFixture<unknown>, text: string, within = ''): void {
  const buttons = (fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(`${within} button`);
  // Takes the first button whose text contains the given one; without a match the click throws and
  // the test fails.
  [...buttons].find((button) => button.textContent.includes(text))!.click();
  fixture.detectChanges();
}

it('remembers the open groups until a logout, also one with no table open', async () => {
  const first = await showTable();
  expect(textOf(first)).toMatch(
    /Основной.*Для поездок.*Временно заблокирована.*Кредиты\s*Просрочен платеж\s*Вклады/s,
  );
  // Showing the table is enough to store the accounts as open, because OpenGroups writes that
  // default when asked. The credits have no entry until their group is pressed.
  expect([sessionStorage.getItem('1_visible'), sessionStorage.getItem('3_visible')]).toEqual(['true', null]);
  press(first, 'Кредиты');
  first.destroy();

  const second = await showTable();
  expect(textOf(second)).toMatch(/Кредиты\s*На станок/);
  second.destroy();

  // Both tables are destroyed by now, so it is the root service itself that must hear the logout
  // and remove the keys.
  TestBed.inject(GlobalEventService).unauthorizationEvent();
  await vi.waitFor(() => expect(sessionStorage.getItem('3_visible')).toBeNull());
});

it.each([
  ['Кредиты', 'credit', 'Скрытый кредит «На станок»', 'На станок'],
  ['Вклады', 'deposit', 'Скрытый вклад «Резерв»', 'Резерв'],
])(
  'a product hidden under "%s" leaves the slides, and its line in the table brings it back',
  async (group, kind, line, name) => {
    // The slides are rendered before the table and stay alive, so they have to follow a change
    // made in the table without being created anew.
    const slides = show(ProductPlatesListComponent);
    const table = await showTable();
    press(table, group);
    press(table, 'Скрыть', `${kind}-table-item`);
    expect(textOf(table)).toContain(line);
    // The card's slide must remain when another product is hidden.
    expect(textOf(slides)).toContain('Карта временно заблокирована');
    expect(textOf(slides)).not.toContain(name);

    press(table, line);
    expect(textOf(table)).not.toContain(line);
    expect(textOf(slides)).toContain(name);
  },
);

it('says that a list did not come, and asks for it again', async () => {
  failing = 'deposit';
  const table = await showTable();
  expect(textOf(table)).toContain('Загрузились не все продукты.');
  // Cleared before the retry, so that the second request for deposits succeeds.
  failing = '';
  press(table, 'Повторить');
  await vi.waitFor(() => expect(textOf(table)).toContain('Вклады'));
  expect(textOf(table)).not.toContain('Загрузились не все продукты.');
});

// Nothing is needed before the products are loaded. After that, with one account in the list, a
// deposit is missing and an account is not.
it.each([
  [false, ProductType.Deposit, false],
  [true, ProductType.Deposit, true],
  [true, ProductType.Account, false],
])('with the products loaded: %s, the kind %i is needed: %s', (productInited, type, isNeeded) => {
  const table = show(ProductTableComponent, { productInited, products: [new AccountModel({ id: 1 })] });
  expect(table.componentInstance.needProduct(type)).toBe(isNeeded);
});

// Both taps come before the mocked menu has resolved, so the second is dropped and a choice is
// reported once. A credit is reported too, but with a notice.
it.each([
  ['create_account', ['create_account'], 0],
  ['create_credit', ['create_credit'], 1],
  [undefined, [], 0],
])('a double tap on the create button, then the choice %s, reports %j', async (choice, reported, notices) => {
  modalService.open.mockResolvedValue(choice);
  const button = show(ProductCreateButtonComponent);
  const chosen: string[] = [];
  button.componentInstance.createProduct.subscribe((action) => chosen.push(action));
  press(button, 'Добавить продукт');
  press(button, 'Добавить продукт');
  // A timer fires after the pending promise callbacks, so the handler has finished by the time of
  // the checks.
  await new Promise((resolve) => setTimeout(resolve));
  expect(chosen).toEqual(reported);
  expect(modalService.showInfo).toHaveBeenCalledTimes(notices);
});

// The second case has an entry for the kind but no component named "row"; the third has no entry
// for credits at all. Both must render nothing.
it.each([
  ['plate', AccountModel, true],
  ['row', AccountModel, false],
  ['plate', CreditModel, false],
])('the generic item "%s" shows only what is registered (%#)', (name, Model, isShown) => {
  const item = show(ProductListItemGenericComponent, { name, model: new Model({ alias: 'Мой' }) });
  expect(textOf(item).includes('Мой')).toBe(isShown);
});
