import { WebStorage } from '@/core/storage';
import { asList } from '@/core/utilities';
import { DocumentType } from '../kinds/document-type';

const storageKey = 'open_saves';

/** Milliseconds for which a note counts that names no document: by then that was seen in the history. */
const memory = 7 * 24 * 60 * 60 * 1000;

/** Milliseconds until other tabs surely see the lock of a save that is noted. */
const lockTime = 300;

/** A save whose user hasn't heard what became of it: it got no answer, or the document still waits for a signature. */
export interface OpenSave {
  /** When it began, by which it is known. */
  readonly time: number;
  /** Whose it is, and for which company. */
  readonly user: string;
  readonly company?: string;
  readonly kind: DocumentType;
  /** The documents of the kind that surely aren't the one that was saved. */
  readonly known: readonly string[];
  /** The bank was to make a template, too. */
  readonly withTemplate: boolean;
  /** The document that it made, once the bank has answered. */
  readonly documentId?: string;
}

/**
 * Notes saves where other tabs and later runs of the app find them. Anybody who holds the phone could read the notes,
 * so they have nothing of the documents but ids.
 */
export class OpenSaves {
  private readonly storage = new WebStorage();
  /** Ends the locks of this tab, by the times of their saves. */
  private readonly locks = new Map<number, () => void>();

  /** Notes a save. Nobody finds it until it is released, or this tab is closed. */
  add(save: OpenSave): void {
    this.write([...this.read(), save]);
    const isReleased = new Promise<void>((release) => this.locks.set(save.time, release));
    navigator.locks?.request(lockOf(save), () => isReleased).catch(() => undefined);
  }

  /** The bank has named the document of a save: nobody takes that one for another's. */
  setDocument({ time }: OpenSave, documentId: string): void {
    this.write(
      this.read().map((save) =>
        save.time === time
          ? // Who goes on with an earlier document knew it before this save.
            { ...save, documentId, known: [] }
          : { ...save, known: [...save.known, documentId] },
      ),
    );
  }

  /** The action behind these saves has ended: whoever saves next may ask about them. */
  release(saves: readonly OpenSave[]): void {
    for (const { time } of saves) {
      this.locks.get(time)?.();
      this.locks.delete(time);
    }
  }

  drop(saves: readonly OpenSave[]): void {
    this.write(this.read().filter(({ time }) => !saves.some((save) => save.time === time)));
    this.release(saves);
  }

  /** The saves of the same user, company and kind whose actions don't run any more. */
  async find(own: Pick<OpenSave, 'user' | 'company' | 'kind'>): Promise<readonly OpenSave[]> {
    const noted = this.read().filter(
      ({ company, kind, user }) => user === own.user && company === own.company && kind === own.kind,
    );
    if (!navigator.locks || noted.length === 0) {
      return noted;
    }
    const latest = Math.max(...noted.map(({ time }) => time));
    await new Promise((resolve) => setTimeout(resolve, Math.min(lockTime, latest + lockTime - Date.now())));
    const { held = [] } = await navigator.locks.query();
    const isRunning = (save: OpenSave) => held.some(({ name }) => name === lockOf(save));
    // One that came to its end meanwhile has lost its note.
    const left = this.read().filter(({ time }) => noted.some((save) => save.time === time));
    return left.filter((save) => !isRunning(save));
  }

  /** All that still count, whoever's they are. */
  read(): readonly OpenSave[] {
    return asList(this.storage.getValue<unknown>(storageKey)).filter(
      (save): save is OpenSave => isReadable(save) && (!!save.documentId || save.time > Date.now() - memory),
    );
  }

  private write(saves: readonly OpenSave[]): void {
    this.storage.setValue(storageKey, saves);
  }
}

/** Another version of the app may have written other notes. */
function isReadable(save: unknown): save is OpenSave {
  const { known, time } = (save ?? {}) as Partial<OpenSave>;
  return typeof time === 'number' && Array.isArray(known);
}

/** A lock goes with its tab, and says so to the others. */
function lockOf({ time }: OpenSave): string {
  return `${storageKey} ${time}`;
}
