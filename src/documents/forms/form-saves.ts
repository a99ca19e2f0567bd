import { OpenSave } from './open-saves';

/** What a form knows of its saves whose end its user hasn't heard. It outlives the document that they made. */
export class FormSaves {
  /** The documents of the form's kind that surely aren't its own. */
  known?: readonly string[];
  open: readonly OpenSave[] = [];
  /** The save that may have made the document in which the form goes on. That may be a colleague's after all. */
  takenOver?: OpenSave;

  /** The document was made for an action that hasn't come to an end yet. */
  haveMade(id: string | undefined): boolean {
    return !!id && this.open.some(({ documentId }) => documentId === id);
  }
}
