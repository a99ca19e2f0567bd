import { TestBed } from '@angular/core/testing';
import { EMPTY, Observable, of, throwError } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { CompanyCheck } from './company-check';
import { UserService } from './user-service';

const own = { Name: 'ООО "Лес"' };
const refuse = (StatusCode: number, ErrorText: string) =>
  throwError(() => Object.assign(new ErrorModel(), { StatusCode, ErrorText }));

it.each<[string, Observable<unknown>, string]>([
  ['another company', of({ Name: 'ООО "Сад"' }), 'Вы перешли к компании ООО "Сад"'],
  ['no company', refuse(503, 'Сервис занят'), 'Банк не сообщил, для какой компании'],
  ['nothing, as the user has changed the company here', EMPTY, 'Банк не сообщил, для какой компании'],
  ['that the login holds no more', refuse(401, 'Войдите снова'), 'Войдите снова'],
])('lets nothing be saved when the bank names %s', async (_, answer, text) => {
  const user = { ActingCompany: own, findCompanyChosenElsewhere: () => answer };
  TestBed.configureTestingModule({ providers: [{ provide: UserService, useValue: user }] });
  await expect(TestBed.inject(CompanyCheck).requireSame()).rejects.toMatchObject({
    ErrorText: expect.stringContaining(text),
  });
});
