/** Which operations an SMS tells about. */
export enum SmsInformDirection {
  All = 'Все',
  Income = 'Входящие',
  Outcome = 'Исходящие',
}

export enum SmsInformFrequency {
  Day = 'Один раз в день',
  Hour = 'Один раз в час',
  Everytime = 'При каждом изменении остатка',
}

export enum SmsInformAction {
  Off = '0',
  On = '1',
  Change = '3',
}

/** The bank's code gives the caption, and the caption the code. */
export const convertSmsInformDirection = bothWays({
  '0': SmsInformDirection.All,
  '1': SmsInformDirection.Income,
  '2': SmsInformDirection.Outcome,
});

/** The bank's code gives the caption, and the caption the code. */
export const convertSmsInformFrequency = bothWays({
  '1': SmsInformFrequency.Day,
  '2': SmsInformFrequency.Hour,
  '3': SmsInformFrequency.Everytime,
});

function bothWays(captions: Record<string, string>): (value?: string) => string | undefined {
  const pairs = Object.entries(captions);
  const other = new Map([...pairs, ...pairs.map(([code, caption]) => [caption, code] as const)]);
  return (value = '') => other.get(value);
}
