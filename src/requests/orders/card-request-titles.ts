/** What a request about a card is called. Two kinds serve two actions each, so the kind alone doesn't tell. */
export const CardRequestTitles = [
  ['close_card', 'card_close_request', 'Заявление на закрытие карты'],
  ['block_card', 'card_block_request', 'Заявление на блокировку карты'],
  ['unblock_card', 'card_block_request', 'Заявление на разблокировку карты'],
  ['recreate_card', 'reopen_card_request', 'Заявление на перевыпуск карты'],
  [
    'change_distribution_card',
    'card_funds_distrib_request',
    'Заявление на изменение способа распределения средств',
  ],
  ['change_secret_word_card', 'card_secret_word_request', 'Заявление на изменение кодового слова'],
  [
    'change_recreate_card',
    'card_auto_reissue_request',
    'Заявление на изменение автоматического перевыпуска карты',
  ],
  [
    'change_card_sms_inform',
    'card_phone_request',
    'Заявление на изменение номера телефона для sms-информирования',
  ],
  ['set_limits_card', 'card_expense_limit', 'Заявление на установку лимитов по  карте'],
  ['restore_limits_card', 'card_expense_limit', 'Заявление на восстановление лимитов по карте'],
  ['close_corp_acc', 'close_acc_card_request', 'Заявка на закрытие карточного счета'],
] as const;

export type CardRequestAction = (typeof CardRequestTitles)[number][0];
export type CardRequestKind = (typeof CardRequestTitles)[number][1];

/** Without an action, the title of the kind's first one. */
export function getCardRequestTitle(kind: CardRequestKind, action?: CardRequestAction): string | undefined {
  return CardRequestTitles.find((row) => row[1] === kind && (!action || row[0] === action))?.[2];
}
