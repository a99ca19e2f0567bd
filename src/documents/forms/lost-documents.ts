import { Injectable, inject } from '@angular/core';
import { Observable, firstValueFrom, merge, switchMap, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { SignStatus } from '../kinds/document-status';
import { DocumentModelBase } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentAttacher } from './document-attacher';
import { DocumentFormModelBase } from './document-form-model-base';
import { failIfDropped } from '../service/fail-if-dropped';
import { LostDocumentsDialog } from './lost-documents-dialog';
import { nameDocument } from '../models/name-document';
import { OpenSave, OpenSaves } from './open-saves';

/** Milliseconds after which a save that didn't show at the bank will not come any more. */
const longestDelay = 30_000;

const hour = 60 * 60 * 1000;

/**
 * Shows the user what the bank has got since a save without an answer, before the next one. Nobody else can tell
 * whether that is the document on the form: two rents may differ in a word.
 */
@Injectable({ providedIn: 'root' })
export class LostDocuments {
  private readonly documentService = inject(DocumentService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);
  private readonly attacher = inject(DocumentAttacher);
  private readonly events = inject(GlobalEventService);
  private readonly openSaves = new OpenSaves();

  /** The documents of a form's kind that the bank has and that aren't the form's. */
  private readonly known = new WeakMap<DocumentFormModelBase, readonly string[]>();
  /** The saves of a form that got no answer. */
  private readonly unanswered = new WeakMap<DocumentFormModelBase, readonly OpenSave[]>();
  /** Forms that go on in a document which the bank had, each with the save that may have brought it there. */
  private readonly continued = new WeakMap<DocumentFormModelBase, OpenSave>();

  /** Asks what the bank has before the form saves anything. Nobody waits for the answer. */
  prepare(form: DocumentFormModelBase): void {
    this.documentService.getUnknownDocuments(form, { isQuiet: true }).subscribe({
      next: (documents) => {
        // From its first save on, the form's own document may be among them.
        if (!form.ActionRunning && !this.unanswered.has(form)) {
          this.known.set(form, idsOf(documents));
        }
      },
      error: () => undefined,
    });
  }

  /** To be asked before each save. False when the user wants nothing saved. */
  async claim(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    if (!document.Id && !(await this.examine(form, document))) {
      return false;
    }
    if (this.continued.get(form)?.withTemplate && document instanceof MoneyDocumentModel) {
      document.Template = undefined;
    }
    return true;
  }

  /** Waits for the answer to a save. It is noted until then, since the app may be closed before. */
  async follow(
    form: DocumentFormModelBase,
    document: DocumentModelBase,
    request: Observable<SavedDocument>,
  ): Promise<SavedDocument> {
    const answer = firstValueFrom(failIfDropped(request));
    const save = this.note(form, document, answer);
    const former = this.unanswered.get(form) ?? [];
    try {
      const saved = await answer;
      this.openSaves.drop([...former, save], `${saved.ownerId ?? saved.id}`);
      this.unanswered.delete(form);
      const known = this.known.get(form);
      if (known && former.length > 0 && !this.continued.has(form)) {
        this.watchForSecond(form, known);
      }
      return saved;
    } catch (error) {
      // A kind whose documents can't be saved over deletes the earlier one first.
      if (ErrorModel.safeCast(error).IsUnanswered && !document.Id) {
        this.unanswered.set(form, [...former, save]);
      } else {
        this.openSaves.drop([save]);
      }
      throw error;
    }
  }

  /** The bank may have kept the form's document, whose deletion got no answer. */
  doubtDeletion(form: DocumentFormModelBase): void {
    this.unanswered.set(form, [this.note(form)]);
  }

  /** Whether the form goes on in a document that the user found at the bank: it may be a colleague's after all. */
  isContinued(form: DocumentFormModelBase): boolean {
    return this.continued.has(form);
  }

  private note(
    form: DocumentFormModelBase,
    document?: DocumentModelBase,
    answer?: Promise<unknown>,
  ): OpenSave {
    const save: OpenSave = {
      time: Date.now(),
      company: this.dataService.getPersonalKey(),
      kind: form.DocType,
      known: [...(this.known.get(form) ?? []), ...(document?.Id ? [document.Id] : [])],
      withTemplate: document instanceof MoneyDocumentModel && !!document.Template,
    };
    this.openSaves.add(save, answer);
    return save;
  }

  /** If the user finds the form's new document among those that the bank has got meanwhile, it gets that one's id. */
  private async examine(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    this.continued.delete(form);
    const company = this.dataService.getPersonalKey();
    const saves = await this.findSaves(form, company);
    if (saves.length === 0) {
      return true;
    }
    const days = [document.DocDate ?? new Date(), ...saves.map(({ time }) => new Date(time))];
    const answer = this.documentService.getUnknownDocuments(form, { days });
    const documents = await firstValueIfAny(answer).catch(() => undefined);
    if (company !== this.dataService.getPersonalKey()) {
      return false;
    }
    const found = documents?.filter((one) => saves.some((save) => mayComeFrom(save, one)));
    const choice = await this.ask(document, found);
    if (choice instanceof DocumentModelBase) {
      form.setAttachments(choice.Attachments);
      await this.attacher.replaceStored(form, choice.Id!, document.Files);
      form.Id = document.Id = choice.Id;
      this.continued.set(form, saves[0]);
      this.unanswered.set(form, [saves[0]]);
    } else if (choice && documents) {
      this.known.set(form, [...(this.known.get(form) ?? []), ...idsOf(documents)]);
      // The user has seen what they brought, or they won't bring anything any more.
      this.openSaves.drop(saves.filter(({ time }) => found?.length || time < Date.now() - longestDelay));
    }
    return !!choice;
  }

  /** The saves that may have brought a document of the form's kind: its own first. */
  private async findSaves(form: DocumentFormModelBase, company?: string): Promise<readonly OpenSave[]> {
    const own = (this.unanswered.get(form) ?? [])
      .filter((save) => save.company === company)
      .map((save) => ({ ...save, known: this.known.get(form) ?? save.known }));
    const all = await this.openSaves.find(company, form.DocType);
    return [...own, ...all.filter(({ time }) => !own.some((save) => save.time === time))];
  }

  private async ask(
    own: DocumentModelBase,
    documents?: readonly DocumentModelBase[],
  ): Promise<DocumentModelBase | 'another' | undefined> {
    if (documents) {
      return documents.length > 0
        ? this.modalService.open(LostDocumentsDialog, { documents, own }, { place: 'confirm' })
        : 'another';
    }
    const isAgreed = await this.modalService.confirm({
      title: 'Документ уже у банка?',
      message:
        'На прошлую попытку банк не ответил, а список его документов не загрузился. Если документ сохранён, появится второй.',
      yes: 'Всё равно сохранить',
      no: 'Отмена',
      isRisky: true,
    });
    return isAgreed ? 'another' : undefined;
  }

  /** The form's document is saved. Should an earlier save of it reach the bank only now, the user hears of the second. */
  private watchForSecond(form: DocumentFormModelBase, known: readonly string[]): void {
    const tell = (documents: readonly DocumentModelBase[]) => {
      const late = documents.filter(({ Id, Status }) => Status?.ForSign && !known.includes(`${Id}`));
      const names = late.map((document) => escapeHtml(nameDocument(document))).join(';<br>');
      const text = `После попытки, на которую банк не ответил, у него появилось ещё:<br>${names}.<br>Если это второй экземпляр Вашего документа, удалите его в истории.`;
      if (names) {
        this.modalService.showInTurn(() => this.modalService.showAttention(text));
      }
    };
    timer(longestDelay)
      .pipe(
        switchMap(() => this.documentService.getUnknownDocuments(form, { isQuiet: true })),
        takeUntil(merge(this.events.onUnauthorize(), this.events.onSetCompany())),
      )
      .subscribe({ next: tell, error: () => undefined });
  }
}

/** It came then, and could be signed by mistake. Within the hour a colleague may have signed even the very one. */
function mayComeFrom({ known, time }: OpenSave, { CreateStamp, Id, Status }: DocumentModelBase): boolean {
  // The clocks of the phone and the bank may differ by their time zones.
  const isFromThen = !CreateStamp || Math.abs(Number(CreateStamp) - time) < 24 * hour;
  const isSigned = Status?.SignStatus === SignStatus.signed && !Status.IsDeclined;
  return (
    isFromThen && !known.includes(`${Id}`) && (!!Status?.ForSign || (isSigned && time > Date.now() - hour))
  );
}

function idsOf(documents: readonly DocumentModelBase[]): readonly string[] {
  return documents.map(({ Id }) => `${Id}`);
}
