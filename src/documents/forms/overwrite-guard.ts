import { Injectable, inject } from '@angular/core';
import { Observable, defer, firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { escapeHtml, formatAmount } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { Difference, findDifferences } from '../service/differences';
import { explainUnread } from '../service/explain-unread';
import { failIfDropped } from './fail-if-dropped';

/** What the bank keeps: a document, a template's payment, a counterparty. */
interface Stored {
  toDto(): object;
}

/** What users call the members of the bank's records. The others are told in one word. */
const captions: Record<string, string | undefined> = {
  account: 'Счёт',
  amount: 'Сумма',
  cardNumber: 'Карта',
  corrAccNumber: 'Счёт получателя',
  corrBankBik: 'БИК',
  corrFullname: 'Получатель',
  corrInn: 'ИНН',
  corrKpp: 'КПП',
  description: 'Назначение',
  email: 'Email',
  fullName: 'ФИО',
  fullname: 'Название',
  inn: 'ИНН',
  kpp: 'КПП',
  payAmount: 'Сумма',
  phone: 'Телефон',
};

/** A letter is known by its subject, and its text is no purpose. */
const letterCaptions = { ...captions, caption: 'Тема', description: 'Сообщение' };

/** What the bank writes by itself. */
const formalities: readonly string[] = [
  'id',
  'bankName',
  'bankCorrAccount',
  'docNumber',
  'opertype',
  'status',
];

/** More rows than this nobody reads in a question. */
const mostRows = 6;

/** Keeps a form from undoing unnoticed what a colleague has changed at the bank since the form was filled. */
@Injectable({ providedIn: 'root' })
export class OverwriteGuard {
  private readonly modalService = inject(ModalService);
  /** What forms were filled from, or have saved. */
  private readonly origins = new WeakMap<object, object | Promise<object | undefined>>();

  /** To be told when a form is filled with what the bank has. */
  begin(form: object, stored: Stored): void {
    this.origins.set(form, stored.toDto());
  }

  /**
   * To be told when a form has saved and stays open: what the bank makes of that is what counts from now on. `read` gets
   * it, as banks complete what they are given. Nobody waits for the answer, and without one the next save asks nobody.
   */
  beginAnew(form: object, read: () => Observable<Stored | undefined>): void {
    const reading = firstValueFrom(defer(read)).then(
      (stored) => stored?.toDto(),
      () => undefined,
    );
    this.origins.set(form, reading);
  }

  /** What the user has filled in goes on in another form, or is on its way there. */
  handOver(from: object, to: object): void {
    const origin = this.origins.get(from);
    if (origin) {
      this.origins.set(to, origin);
    }
  }

  /**
   * To be asked before a form saves `own` over what the bank has; `read` gets that anew. False when the user wants to
   * look at a colleague's changes first. Forms that weren't begun ask nobody.
   */
  async mayOverwrite(
    form: object,
    own: Stored,
    read: () => Observable<Stored | undefined>,
  ): Promise<boolean> {
    const origin = await this.origins.get(form);
    if (!origin) {
      return true;
    }
    const now = await firstValueFrom(failIfDropped(read())).catch((error: unknown) => {
      throw explainUnread(error, 'Не удалось узнать, не изменились ли данные, поэтому ничего не сохранено.');
    });
    if (!now) {
      throw ErrorModel.notFound(
        'Пока Вы меняли данные, их удалили. Чтобы сохранить их, создайте новую запись.',
      );
    }
    const current = now.toDto();
    const lost = findLost(origin, current, own.toDto());
    if (lost.length === 0) {
      return true;
    }
    const isAccepted = await this.modalService.confirm({
      title: 'Данные уже изменили',
      message: `Пока Вы их меняли, это сделал и кто-то другой. Теперь у банка:<br>${describe(lost, 'caption' in current ? letterCaptions : captions)}.<br>Если сохранить Ваши данные, эти изменения пропадут.`,
      yes: 'Сохранить мои данные',
      no: 'Не сохранять',
      isRisky: true,
    });
    if (isAccepted) {
      this.end(form);
    }
    return isAccepted;
  }

  /** The form's content is what the bank has now. */
  end(form: object): void {
    this.origins.delete(form);
  }
}

/** What somebody else has changed, and `own` would undo. An own save whose answer was lost undoes nothing. */
function findLost(origin: object, now: object, own: object): Difference[] {
  const undone = new Set(findDifferences(own, now).map(({ place }) => place));
  return findDifferences(origin, now).filter(
    ({ place }) => undone.has(place) && !formalities.includes(keyOf(place)),
  );
}

function keyOf(place: string): string {
  return place.split('.').at(-1)!;
}

/** Ready to be shown. */
function describe(differences: readonly Difference[], names: typeof captions): string {
  const rows = differences.flatMap(({ place, now = 'нет' }) => {
    const key = keyOf(place);
    const caption = names[key];
    const isMoney = /amount$/i.test(key) && now !== 'нет';
    return caption ? [`${caption}: ${escapeHtml(isMoney ? formatAmount(Number(now)) : now)}`] : [];
  });
  const isCut = rows.length > mostRows || rows.length === 0;
  return [...new Set(rows.slice(0, mostRows)), ...(isCut ? ['другие данные'] : [])].join(';<br>');
}
