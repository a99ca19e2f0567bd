/*
 * Splits an uploaded text file into payment orders and saves each as a document of the calling
 * company. The orders are independent: a refused one is reported by its message while the others
 * stay saved. The reply counts both groups. A request without a file, or a file without orders, is
 * refused as a whole.
 */
import { Refusal, asSent } from '../bank.ts';
import type { Call, Routes } from '../core/area.ts';
import { Documents } from '../core/documents.ts';
import { Accounts } from '../products/accounts.ts';

/** Payment orders from the file of a bookkeeping program. Each is checked like one from a form. */
export const orderImport: Routes = {
  'POST rest/corp/document/import/platpor/1c': async (call) => {
    const file: unknown = call.body?.get?.('file');
    // The piece before the first marker is the file's header, so it is dropped.
    const sections = file instanceof File ? (await readText(file)).split('СекцияДокумент=').slice(1) : [];
    if (sections.length === 0) {
      throw new Refusal('4002', 'В файле нет платежных поручений');
    }
    // Only failures yield an item, so with 5 sections and 2 refusals the counts are 3 and 2.
    const items = sections.flatMap((section) => {
      try {
        importOrder(call, section);
        return [];
      } catch (refusal) {
        // Anything but a Refusal is a fault of the program and must not pass for a bad order.
        if (!(refusal instanceof Refusal)) {
          throw refusal;
        }
        return [{ message: refusal.message }];
      }
    });
    return {
      countLoaded: `${sections.length - items.length}`,
      countNotLoaded: `${items.length}`,
      items: asSent(items),
    };
  },
};

function importOrder({ bank, company }: Call, section: string): void {
  // The name must fill the line up to the equals sign, so a shorter name never picks up a longer
  // one. An absent line gives undefined.
  const read = (name: string) => new RegExp(`^${name}=(.*)$`, 'm').exec(section)?.[1].trim();
  const payer = bank.get(Accounts).accounts.find(({ number }) => number === read('ПлательщикСчет'));
  // The date is turned round, from 05.02.2026 to 2026-02-05.
  const order = bank.get(Documents).save(company.id, {
    docType: 'doc_platpor',
    docNumber: read('Номер'),
    docDate: read('Дата')?.split('.').reverse().join('-'),
    accId: payer?.id,
    amount: Number(read('Сумма')),
    corrFullname: read('Получатель1') ?? read('Получатель'),
    corrInn: read('ПолучательИНН'),
    corrKpp: read('ПолучательКПП'),
    corrAccNumber: read('ПолучательСчет'),
    corrBankBik: read('ПолучательБИК'),
    description: read('НазначениеПлатежа'),
    ignoreWarnings: true,
  });
  // Set after the save, replacing the status that the returned record had.
  order.status = 'imported';
}

/** Such files come in UTF-8 or in the Windows encoding. */
async function readText(file: File): Promise<string> {
  // File.text always decodes as UTF-8, so Cyrillic in the other encoding is garbled and the marker
  // isn't found. The bytes are then decoded again.
  const text = await file.text();
  return text.includes('СекцияДокумент')
    ? text
    : new TextDecoder('windows-1251').decode(await file.arrayBuffer());
}
