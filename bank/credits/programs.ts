/**
 * Turns pairs of caption and text into the condition lines of a credit program, each line carrying
 * the `order` of its set. The rest is plain data: programs hang under groups, and purposes stand
 * on their own.
 */
function conditions(order: number, texts: Record<string, string>) {
  return Object.entries(texts).map(([caption, description]) => ({ order, caption, description }));
}

export const programGroups = [
  { id: 1, code: 'CURRENT', caption: 'На текущие расходы', orderNum: 1 },
  { id: 2, code: 'GROWTH', caption: 'На развитие', orderNum: 2 },
];

/**
 * `parentId` is the `id` of a group above. A program with several sets of conditions tells them
 * apart by `order`: program 72 has five lines with order 1 and five with order 2.
 */
export const programs = [
  {
    id: 71,
    parentId: 1,
    code: 'WORKING',
    caption: 'Оборотный',
    productInfos: conditions(1, {
      PERIOD: 'до 24 месяцев',
      AMOUNT: 'от 300 000 до 10 000 000 ₽',
      RATES: 'от 19% годовых',
      PROVISION: 'Без залога',
      PURPOSES: 'Закупка товаров и сырья\nВыплата заработной платы',
    }),
  },
  {
    id: 72,
    parentId: 2,
    code: 'INVEST',
    caption: 'Инвестиционный',
    productInfos: [
      ...conditions(1, {
        PERIOD: 'до 60 месяцев',
        AMOUNT: 'до 30 000 000 ₽',
        RATES: 'от 18,5% годовых',
        PROVISION: 'Оборудование или транспорт',
        PURPOSES: 'Покупка оборудования и транспорта',
      }),
      ...conditions(2, {
        PERIOD: 'до 120 месяцев',
        AMOUNT: 'до 150 000 000 ₽',
        RATES: 'от 17% годовых',
        PROVISION: 'Недвижимость',
        PURPOSES: 'Покупка и ремонт помещений',
      }),
    ],
  },
];

export const purposes = [
  { code: 'SUPPLIERS', caption: 'Расчеты с поставщиками' },
  { code: 'WAGES', caption: 'Выплата заработной платы' },
  { code: 'TAXES', caption: 'Уплата налогов' },
];
