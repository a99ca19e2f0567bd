import { PayControlCertificateInfo } from './pay-control-certificate-info';

it.each([
  [-1, 'Срок действия сертификата истек'],
  [0, 'Истекает сегодня'],
  [2, 'Истекает через 2 дня'],
  [11, 'Истекает через 11 дней'],
  [21, 'Истекает через 21 день'],
  [45, 'Истекает через 45 дней'],
  [46, ''],
])('says of a certificate that ends in %i days: %s', (days, text) => {
  const end = new Date();
  end.setHours(12, 0, 0, 0);
  end.setDate(end.getDate() + days);
  expect(new PayControlCertificateInfo({ validTo: end.toISOString() }).DayStay).toBe(text);
});
