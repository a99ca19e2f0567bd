/** An address from outside, if it is a full http(s) one; otherwise empty. */
export function toWebAddress(text: string | null | undefined): string {
  try {
    const { protocol, href } = new URL(text ?? '');
    return /^https?:$/.test(protocol) ? href : '';
  } catch {
    return '';
  }
}
