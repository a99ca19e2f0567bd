export enum AccountRestrictionKind {
  First = 'Ограничения, наложенные исполнительными органами (в т.ч. аресты)',
  Second = 'Ограничения на платежи, за исключением 1 и 2 очередности и платежей в бюджет',
  Third = 'Запреты списания со счета',
}

const kinds = new Map([
  ['Средства на гашение задолженности по Исполнительному производству', AccountRestrictionKind.First],
  ['Минимальный остаток на счете договора', AccountRestrictionKind.First],
  ['Максимально допустимая очередность платежа', AccountRestrictionKind.Second],
  ['Запрет дебетования счета договора', AccountRestrictionKind.Third],
  ['Запрет дебетования и кредитования счета договора', AccountRestrictionKind.Third],
]);

/** The kind of a restriction that the bank names in its own words; nothing for words that aren't known. */
export function getAccountRestrictionKind(text?: string | null): AccountRestrictionKind | undefined {
  return kinds.get(text?.trim() ?? '');
}
