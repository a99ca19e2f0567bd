import { TestBed } from '@angular/core/testing';
import { EMPTY, firstValueFrom, of, throwError } from 'rxjs';
import { ErrorModel, requestService } from '@/core/http';
import { BudgetPayeeDetails, ContragentType } from '@/documents';
import { ModalService } from '@/ui/dialogs';
import { ContragentService } from './contragent-service';

let directory: object;
let saved: unknown;
let service: ContragentService;
const get = vi.fn(() => of({ Data: directory }));
const postLocked = vi.fn((_url: string, _body: unknown) => of({ Data: saved }));
const showSuccess = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  directory = {
    whatever: [
      { id: 1, inn: '7709123453', corrType: 'UL', actions: ['print', 'update'], accList: { id: '5' } },
      { id: 2, inn: '502487190323', corrType: 'IP' },
    ],
  };
  saved = { id: 7 };
  TestBed.configureTestingModule({
    providers: [
      { provide: requestService, useValue: { get, postLocked } },
      { provide: ModalService, useValue: { showSuccess } },
    ],
  });
  service = TestBed.inject(ContragentService);
});

it('reads the directory once, and finds a payee in it', async () => {
  const [company, trader] = await firstValueFrom(service.getCorrespondentList());
  expect(company.Actions).toEqual(['update', 'delete', 'create_transfer']);
  expect(company.Accounts).toHaveLength(1);
  expect(trader.Actions).toEqual([]);
  expect(await firstValueFrom(service.getById('2'))).toBe(trader);
  expect(await firstValueFrom(service.getByInn('7709123453'))).toBe(company);
  expect(get).toHaveBeenCalledOnce();
});

it('keeps no directory that the bank refused', async () => {
  const answer = directory;
  directory = { errorCode: '1', errorText: 'Позже' };
  await expect(firstValueFrom(service.getCorrespondentList())).rejects.toMatchObject({ ErrorText: 'Позже' });
  directory = answer;
  expect(await firstValueFrom(service.getCorrespondentList())).toHaveLength(2);
});

it('adds the payee of a payment, and reads the directory anew', async () => {
  await firstValueFrom(service.getCorrespondentList());
  const payee = Object.assign(new BudgetPayeeDetails(), { Fullname: 'ИП Ипатов Иван', Inn: '502487190323' });
  const added = await firstValueFrom(service.createContragentFromData({ contragent: payee }));
  expect(added).toMatchObject({ Id: '7', CorrType: ContragentType.IP, Firstname: 'Ипатов' });
  expect(postLocked.mock.lastCall?.[1]).toMatchObject({ corrType: 'IP', fullname: 'ИП Ипатов Иван' });
  expect(showSuccess).toHaveBeenCalledWith('Контрагент добавлен.');
  await firstValueFrom(service.getCorrespondentList());
  expect(get).toHaveBeenCalledTimes(2);
});

it('says when the bank refuses to save, though it names only a code', async () => {
  saved = { errorCode: '5201' };
  await expect(firstValueFrom(service.editAccounts('1', []))).rejects.toMatchObject({ ErrorCode: 5201 });
  const created = service.createContragentFromData({ contragent: new BudgetPayeeDetails() });
  await expect(firstValueFrom(created)).rejects.toMatchObject({ ErrorCode: 5201 });
  expect(showSuccess).not.toHaveBeenCalled();
});

it.each([
  ['without an answer', throwError(() => new ErrorModel())],
  ['that a logout has cut off', EMPTY],
])('reads the directory anew after a save %s, which the bank may have made', async (_, answer) => {
  await firstValueFrom(service.getCorrespondentList());
  postLocked.mockReturnValueOnce(answer);
  await expect(firstValueFrom(service.edit({}))).rejects.toMatchObject({ ErrorTitle: 'Банк не ответил' });
  await firstValueFrom(service.getCorrespondentList());
  expect(get).toHaveBeenCalledTimes(2);
});
