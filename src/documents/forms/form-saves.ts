import { OpenSave } from './open-saves';
import { StoredDocument } from './stored-document';

/** What a form knows of its saves whose end its user hasn't heard. It outlives the document that they made. */
export class FormSaves {
  /** The documents of the form's kind that surely aren't its own. */
  known?: readonly string[];
  open: readonly OpenSave[] = [];
  /** The bank has just made the document of a file, and the user has yet to decide on it. */
  isImported = false;
  /** The save that may have made the document in which the form goes on. That may be a colleague's after all. */
  takenOver?: OpenSave;
  /** The form's last document whose deletion got no answer. The bank may have it still, with all its files. */
  undeleted?: StoredDocument;
  /** A save that got no answer, also one of another form, may still make a document besides the form's. */
  mayBringSecond = false;

  /** Whether the next save is the first of a new document. */
  isFirst(id: string | undefined): boolean {
    return !id || (this.isImported && this.open.length === 0);
  }

  /** The document was made for an action that hasn't come to an end yet. */
  haveMade(id: string | undefined): boolean {
    return !!id && !this.isImported && this.open.some(({ documentId }) => documentId === id);
  }
}
