/*
 * Shows the requisites form of every payee kind twice, blank and filled, and the rating check in
 * each of its outcomes. The forms come from one map of sample payees, whose order is also the
 * order on the page. `createSample` fills the choice lists that the fields offer and then either
 * loads a payee or marks the blank form as touched. The rating service is replaced for this
 * component and its children, so the answers depend only on the INN.
 */
import { Component, Injectable } from '@angular/core';
import { NEVER, Observable, of, throwError } from 'rxjs';
import {
  BudgetPayeeDetails,
  ContragentFormModelBase,
  ContragentType,
  contragentTypeCaption,
} from '@/documents';
import { ContragentRequisitesComponent, createContragentRequisitesForm } from '@/payments/payees';
import {
  ContragentCheckRatingComponent,
  ContragentRatingModel,
  ContragentRatingService,
} from '@/payments/rating';
import { SelectItem } from '@/ui/forms';
import { Sample, SectionPage } from '@/ui/showcase';

const { FL, IP, UL, NALOG, TAMOZH } = ContragentType;

/**
 * Each entry fills just the fields its kind uses: a person has no Kpp, while the two budget kinds
 * add codes such as Kbk and Okato.
 */
const payees = new Map<ContragentType, Partial<BudgetPayeeDetails>>([
  [FL, { Fullname: 'Лебедев Николай Ильич', Inn: '771503826455' }],
  [IP, { Fullname: 'ИП Мельник Ольга Викторовна', Inn: '502487190323' }],
  [UL, { Fullname: 'ООО "Тепличный комбинат Заря"', Inn: '6316507246', Kpp: '631601001' }],
  [
    NALOG,
    {
      Fullname: 'Казначейство России (ФНС России)',
      Inn: '7727406020',
      Kpp: '770801001',
      Stat: '01',
      Kbk: '18201061201010000510',
      Okato: '45381000',
      Ground: 'ТП',
      Tax1: 'КВ',
      Tax2: '05',
      Tax3: '2026',
      TaxCodeDate: '25.07.2026',
    },
  ],
  [
    TAMOZH,
    {
      Fullname: 'Межрегиональное операционное УФК (ФТС России)',
      Inn: '7730176610',
      Kpp: '773001001',
      Stat: '06',
      Kbk: '15301061301010000510',
      Okato: '45328000',
      Ground: '00',
      Tax1: '10000010',
      TaxCodeDate: '0',
      TaxCodeNum: '0',
    },
  ],
]);

/** Answers by the first digits of the INN, without a network. */
@Injectable()
class SampleRatings {
  getRating(inn: string): Observable<ContragentRatingModel> {
    // The position in the list plus one is the rating type: '7709123453' starts with 7709 and
    // gives 1, 7715 gives 2, 7727 gives 3. An unknown beginning gives -1 + 1 = 0, which the last
    // line treats as a failure.
    const Type = ['7709', '7715', '7727', '7801'].indexOf(inn.slice(0, 4)) + 1;
    // Reached by 7801, the fourth entry: NEVER neither emits nor completes, which keeps the check
    // in its waiting state.
    if (Type > 3) {
      return NEVER;
    }
    return Type ? of(new ContragentRatingModel({ Rating: { Type } })) : throwError(() => 'offline');
  }
}

/** The fields of every kind of payee, and what the check of a payee says. */
@Component({
  selector: 'vn-payees-section',
  imports: [ContragentCheckRatingComponent, ContragentRequisitesComponent, Sample, SectionPage],
  providers: [{ provide: ContragentRatingService, useClass: SampleRatings }],
  template: `
    <vn-section title="Получатели">
      <vn-sample title="Проверка контрагента">
        <div class="stack stack_close">
          @for (inn of inns; track inn) {
            <contragent-check-rating [inn]="inn" />
          }
        </div>
      </vn-sample>
      @for (sample of samples; track $index) {
        <vn-sample [title]="sample.title">
          <div class="card card_pad"><vn-contragent-requisites [Model]="sample.model" /></div>
        </vn-sample>
      }
    </vn-section>
  `,
})
export class PayeesSection {
  /**
   * One INN per case, in order: empty, types 1, 2 and 3, a failure, and an endless wait.
   */
  protected readonly inns = ['', '7709123453', '7715038260', '7727406020', '7702001880', '7801000005'];
  /**
   * Two samples for each of the five kinds, ten in all. Both share a caption, but the template
   * tracks by index, so titles needn't be unique.
   */
  protected readonly samples = [...payees].flatMap(([kind, payee]) => [
    { title: `${contragentTypeCaption(kind)}, не заполнено`, model: createSample(kind) },
    { title: contragentTypeCaption(kind), model: createSample(kind, payee) },
  ]);
}

function createSample(kind: ContragentType, payee?: Partial<BudgetPayeeDetails>): ContragentFormModelBase {
  // The assertion relies on the factory knowing the kind; the callers pass only the five keys of
  // the map.
  const model = createContragentRequisitesForm(kind)!;
  // The code serves as both of the first two arguments. Entries like ['0'] and ['15'] have no
  // caption, so undefined is passed for it.
  const items = (list: [code: string, caption?: string][]) =>
    list.map(([code, caption]) => new SelectItem(code, code, caption));
  model.onChageStats.next(
    items([
      ['01', 'Плательщик единого налогового платежа'],
      ['06', 'Участник ВЭД'],
    ]),
  );
  model.onChagePayGround.next(
    items([
      ['0', 'Значение не указывается'],
      ['00', 'Иные случаи'],
      ['ТП', 'Платежи текущего года'],
      ['АП', 'Погашение задолженности по акту проверки'],
      ['ТР', 'Погашение задолженности по требованию'],
    ]),
  );
  model.onChageTaxPeriod.next(
    items([['0'], ['МС', 'Месячный платеж'], ['КВ', 'Квартальный платеж'], ['15']]),
  );
  model.onChageKbkItems.next(
    items([
      ['18201061201010000510', 'Единый налоговый платеж'],
      ['15301061301010000510', 'Платежи на единый лицевой счет в таможне'],
    ]),
  );
  if (payee) {
    // Copies the partial payee onto a new BudgetPayeeDetails, so fields left out keep the values
    // of a fresh object and the entry in the map isn't changed.
    model.fromModel(Object.assign(new BudgetPayeeDetails(), payee));
  } else {
    // A blank form shows its messages at once, as if the user had already passed through the
    // fields.
    model.markAsTouched();
  }
  return model;
}
