/** Named values that the simulated phone keeps while the app doesn't run. */
export class Shelf<T> {
  /**
   * Every key starts with this, so shelves with different names share one localStorage without
   * seeing each other's values.
   */
  private readonly prefix: string;

  constructor(name: string) {
    this.prefix = `phone.${name}.`;
  }

  get names(): string[] {
    return Object.keys(localStorage)
      .filter((key) => key.startsWith(this.prefix))
      .map((key) => key.slice(this.prefix.length));
  }

  get(name: string): T | undefined {
    const text = localStorage.getItem(this.prefix + name);
    // Only a missing key gives undefined; a stored null comes back as null, because it was written
    // as the text "null".
    return text === null ? undefined : (JSON.parse(text) as T);
  }

  set(name: string, value: T): void {
    localStorage.setItem(this.prefix + name, JSON.stringify(value));
  }

  remove(name: string): void {
    localStorage.removeItem(this.prefix + name);
  }
}
