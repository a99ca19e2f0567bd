import { CryptoCertificate } from '@/signing/certificates';

export interface CertificateState {
  readonly text: string;
  readonly tag: 'tag_good' | 'tag_bad' | 'tag_quiet';
}

/** Whether the user can sign with it now. */
export function describeState(
  { Status, ValidFrom, ValidTo }: CryptoCertificate,
  now = new Date(),
): CertificateState {
  if (/revoked|blocked/i.test(Status)) {
    return { text: /revoked/i.test(Status) ? 'Отозван' : 'Заблокирован', tag: 'tag_bad' };
  }
  if (ValidTo && ValidTo < now) {
    return { text: 'Срок действия истек', tag: 'tag_bad' };
  }
  if (ValidFrom && ValidFrom > now) {
    return { text: 'Ещё не действует', tag: 'tag_quiet' };
  }
  return { text: 'Подключен', tag: 'tag_good' };
}
