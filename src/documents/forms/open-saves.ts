import { WebStorage } from '@/core/storage';
import { DocumentType } from '../kinds/document-type';

const storageKey = 'open_saves';

/** Milliseconds for which a note counts: by then its document was seen in the history. */
const memory = 7 * 24 * 60 * 60 * 1000;

/** A save that is on its way to the bank, or that got no answer. */
export interface OpenSave {
  readonly time: number;
  readonly company?: string;
  readonly kind: DocumentType;
  /** What the bank had of the kind before; absent when nobody knows. */
  readonly known?: readonly string[];
}

/**
 * Notes saves where a later run or another tab of the app finds them. Anybody who holds the phone could read the notes,
 * so they have nothing of the documents but ids.
 */
export class OpenSaves {
  private readonly storage = new WebStorage();
  /** When this run has noted the saves of its forms. */
  private readonly own = new Map<object, number>();

  /** Each form has one note. Returns its time, by which it is known. */
  note(form: object, save: Omit<OpenSave, 'time'>): number {
    const time = this.own.get(form) ?? Date.now();
    this.own.set(form, time);
    this.drop([time]);
    this.storage.setValue(storageKey, [...this.read(), { ...save, time }]);
    return time;
  }

  forget(form: object): void {
    const time = this.own.get(form);
    if (time !== undefined) {
      this.own.delete(form);
      this.drop([time]);
    }
  }

  /** From now on this run's notes are as those of another. */
  leave(): void {
    this.own.clear();
  }

  ofOthers(company: string | undefined, kind: DocumentType): readonly OpenSave[] {
    const own = [...this.own.values()];
    return this.read().filter(
      (save) => save.company === company && save.kind === kind && !own.includes(save.time),
    );
  }

  drop(times: readonly number[]): void {
    this.storage.setValue(
      storageKey,
      this.read().filter(({ time }) => !times.includes(time)),
    );
  }

  private read(): readonly OpenSave[] {
    const saves = this.storage.getValue<OpenSave[]>(storageKey) ?? [];
    return saves.filter(({ time }) => time > Date.now() - memory);
  }
}
