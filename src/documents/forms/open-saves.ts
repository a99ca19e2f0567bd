import { WebStorage } from '@/core/storage';
import { DocumentType } from '../kinds/document-type';

const storageKey = 'open_saves';

/** Milliseconds for which a note counts: by then its document was seen in the history. */
const memory = 7 * 24 * 60 * 60 * 1000;

/** Milliseconds until other tabs surely see the lock of a save that is noted. */
const lockTime = 300;

/** A save that is on its way to the bank, or that got no answer. */
export interface OpenSave {
  /** When it began, by which it is known. */
  readonly time: number;
  readonly company?: string;
  readonly kind: DocumentType;
  /** The documents of the kind that surely aren't the one that was saved. */
  readonly known: readonly string[];
  /** The bank was to make a template, too. */
  readonly withTemplate: boolean;
}

/**
 * Notes saves where other tabs and later runs of the app find them. Anybody who holds the phone could read the notes,
 * so they have nothing of the documents but ids.
 */
export class OpenSaves {
  private readonly storage = new WebStorage();

  /** Notes a save. Nobody finds it until its answer comes, or this tab is closed. */
  add(save: OpenSave, answer?: Promise<unknown>): void {
    this.storage.setValue(storageKey, [...this.read(), save]);
    navigator.locks?.request(lockOf(save), () => answer).catch(() => undefined);
  }

  /** Forgets saves. With the id of the document that the bank has for them, nobody takes that one for another. */
  drop(saves: readonly OpenSave[], id?: string): void {
    const rest = this.read().filter(({ time }) => !saves.some((save) => save.time === time));
    this.storage.setValue(
      storageKey,
      rest.map((save) => (id ? { ...save, known: [...save.known, id] } : save)),
    );
  }

  /** The saves of a kind whose answers nobody waits for any more. */
  async find(company: string | undefined, kind: DocumentType): Promise<readonly OpenSave[]> {
    const noted = this.read().filter((save) => save.company === company && save.kind === kind);
    if (!navigator.locks || noted.length === 0) {
      return noted;
    }
    const latest = Math.max(...noted.map(({ time }) => time));
    await new Promise((resolve) => setTimeout(resolve, Math.min(lockTime, latest + lockTime - Date.now())));
    const { held = [] } = await navigator.locks.query();
    const isAwaited = (save: OpenSave) => held.some(({ name }) => name === lockOf(save));
    // A save that was answered meanwhile has lost its note; one that began meanwhile has its answer before it.
    const left = this.read().filter(({ time }) => noted.some((save) => save.time === time));
    return left.filter((save) => !isAwaited(save));
  }

  private read(): readonly OpenSave[] {
    const saves = this.storage.getValue<OpenSave[]>(storageKey) ?? [];
    return saves.filter(({ time }) => time > Date.now() - memory);
  }
}

/** A lock goes with its tab, and says so to the others. */
function lockOf({ time }: OpenSave): string {
  return `${storageKey} ${time}`;
}
