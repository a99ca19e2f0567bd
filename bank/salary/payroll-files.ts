import { Refusal } from '../bank.ts';
import { ownBank } from '../core/requisites.ts';

/** Whom a payroll pays, and how much. */
export interface Line {
  fullName: string;
  account?: string;
  cardNumber?: string;
  amount?: string;
  deductionAmount?: number;
  revenueTypeCode?: string;
  birthDate?: string;
  bic?: string;
}

/** The exchange file of a bookkeeping program: XML with an element for each employee. */
export function readExchangeFile(text: string): Line[] {
  if (!/<СчетаПК[\s>][^]*<\/СчетаПК>/.test(text)) {
    throw new Refusal('6011', 'Это не файл обмена с банком, или он неполон');
  }
  const lines = [...text.matchAll(/<Сотрудник[\s>][^]*?<\/Сотрудник>/g)].map(([element], index) => {
    const read = (name: string) => new RegExp(`<${name}>([^<]*)</${name}>`).exec(element)?.[1].trim();
    const fullName = ['Фамилия', 'Имя', 'Отчество'].map(read).filter(Boolean).join(' ');
    const cells = [
      fullName,
      read('ЛицевойСчет') ?? read('НомерКарты'),
      ...['Сумма', 'ОбщаяСуммаУдержаний', 'КодВидаДохода'].map(read),
    ];
    return { ...readLine(cells, index), birthDate: read('ДатаРождения') };
  });
  return someOf(lines);
}

/** A line an employee: name; account or card; amount; what is withheld; the code of the income. */
export function readTextFile(text: string): Line[] {
  const rows = text.split(/\r?\n/).filter((row) => row.trim());
  return someOf(
    rows.map((row, index) =>
      readLine(
        row.split(';').map((cell) => cell.trim()),
        index,
      ),
    ),
  );
}

/** An amount may be left for the user to type. */
function readLine(
  [fullName, number = '', amount, deduction, code]: (string | undefined)[],
  index: number,
): Line {
  const refuse = (reason: string) => new Refusal('6012', `Строка ${index + 1}: ${reason}`);
  const readSum = (cell?: string) => {
    if (cell && !/^\d+([.,]\d\d?)?$/.test(cell)) {
      throw refuse(`"${cell}" — не сумма`);
    }
    return cell ? Number(cell.replace(',', '.')) : undefined;
  };
  if (!fullName || !/^(\d{16}|\d{20})$/.test(number)) {
    throw refuse('нужны ФИО и номер счета или карты');
  }
  return {
    fullName,
    ...(number.length === 20 ? { account: number, bic: ownBank.bik } : { cardNumber: number }),
    amount: readSum(amount)?.toString(),
    deductionAmount: readSum(deduction),
    revenueTypeCode: code || undefined,
  };
}

function someOf(lines: Line[]): Line[] {
  if (lines.length === 0) {
    throw new Refusal('6013', 'В файле нет сотрудников');
  }
  return lines;
}
