/** A picture's address as a CSS value that no address can break out of; empty without an address. */
export function cssUrl(address: string): string {
  return (
    address && `url('${address.replace(/['\\\s]/g, (sign) => (sign === "'" ? '%27' : encodeURI(sign)))}')`
  );
}
