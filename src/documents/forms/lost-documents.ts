import { Injectable, inject } from '@angular/core';
import { Observable, finalize, firstValueFrom, switchMap, takeUntil, timer } from 'rxjs';
import { GlobalEventService } from '@/core/events';
import { saltedHash } from '@/core/hashes';
import { ErrorModel } from '@/core/http';
import { UserCredentialsService, UserPresence } from '@/core/session';
import { escapeHtml, firstValueIfAny } from '@/core/utilities';
import { ModalService } from '@/ui/dialogs';
import { DataService } from '@/user';
import { DocumentReference } from '../kinds/document-identity';
import { SignStatus } from '../kinds/document-status';
import { DocumentModelBase } from '../models/document-model-base';
import { MoneyDocumentModel } from '../models/money-document-model';
import { DocumentService, SavedDocument } from '../service/document-service';
import { DocumentAttacher } from './document-attacher';
import { DocumentFormModelBase } from './document-form-model-base';
import { FormSaves } from './form-saves';
import { LostDocumentsDialog } from './lost-documents-dialog';
import { nameDocument } from '../models/name-document';
import { OpenSave, OpenSaves } from './open-saves';

/** Milliseconds after which a save that didn't show at the bank will not come any more. */
const longestDelay = 30_000;

const hour = 60 * 60 * 1000;

/**
 * Shows the user what the bank may have of earlier saves whose end they haven't heard, before the next one. Nobody else
 * can tell whether that is the document on the form: two rents may differ in a word.
 */
@Injectable({ providedIn: 'root' })
export class LostDocuments {
  private readonly documentService = inject(DocumentService);
  private readonly modalService = inject(ModalService);
  private readonly dataService = inject(DataService);
  private readonly credentials = inject(UserCredentialsService);
  private readonly attacher = inject(DocumentAttacher);
  private readonly events = inject(GlobalEventService);
  private readonly presence = inject(UserPresence);
  private readonly openSaves = new OpenSaves();
  /** Who saves, as the notes name them. */
  private user = '';

  /** Asks what the bank has before the form saves anything. Nobody waits for the answer. */
  prepare(form: DocumentFormModelBase): void {
    this.documentService.getUnknownDocuments(form, { isQuiet: true }).subscribe({
      next: (documents) => {
        // From its first save on, the form's own document may be among them.
        if (!form.ActionRunning && form.saves.open.length === 0) {
          form.saves.known = idsOf(documents);
        }
      },
      error: () => undefined,
    });
  }

  /** To be called before each save. False when the user wants nothing saved. */
  async askBeforeSave(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    this.user = await this.readUser();
    if (form.saves.isFirst(document.Id) && !(await this.findOwn(form, document))) {
      return false;
    }
    if (form.saves.takenOver?.withTemplate && document instanceof MoneyDocumentModel) {
      document.Template = undefined;
    }
    return true;
  }

  /**
   * Waits for the answer to a save. A new document stays noted until it is settled: while its user looks up the code to
   * sign it with, the phone may end the app.
   */
  async awaitAnswer(
    form: DocumentFormModelBase,
    document: DocumentModelBase,
    request: Observable<SavedDocument>,
  ): Promise<SavedDocument> {
    const { saves } = form;
    const former = saves.open;
    const isNew = saves.isFirst(document.Id) || former.length > 0;
    const save = this.note(form, document);
    try {
      const saved = await firstValueFrom(request);
      const documentId = `${saved.ownerId ?? saved.id}`;
      this.openSaves.setDocument(save, documentId);
      this.openSaves.drop(isNew ? former : [save]);
      saves.open = isNew ? [{ ...save, documentId }] : [];
      if (saves.known && saves.mayBringSecond) {
        this.watchForSecond(form, saves.known);
      }
      saves.mayBringSecond = false;
      return saved;
    } catch (error) {
      // A kind whose documents can't be saved over deletes the earlier one first.
      if (ErrorModel.safeCast(error).IsUnanswered && !document.Id) {
        saves.open = [...former, save];
      } else {
        this.openSaves.drop([save]);
      }
      throw error;
    }
  }

  /** The bank may have kept the form's document, whose deletion got no answer. */
  doubtDeletion(form: DocumentFormModelBase): void {
    const { Id, saves } = form;
    saves.undeleted = form.stored;
    if (!saves.haveMade(Id)) {
      saves.open = [{ ...this.note(form), documentId: Id }];
      this.openSaves.setDocument(saves.open[0], Id!);
    }
  }

  /**
   * The user is told what became of a document, unless they were logged out meanwhile or changed the company. Its note
   * stays until they have read it: before that, the phone may end the app.
   */
  settle({ Id, saves }: DocumentReference & { readonly saves?: FormSaves }): void {
    const company = this.dataService.getPersonalKey();
    const isSettled = (save: OpenSave) => !!Id && save.documentId === Id && save.company === company;
    if (saves) {
      saves.open = saves.open.filter((save) => !isSettled(save));
    }
    // An earlier run of the app may have made it.
    const told = this.openSaves.read().filter(isSettled);
    this.presence
      .whenRead()
      .pipe(finalize(() => this.openSaves.release(told)))
      .subscribe(() => this.openSaves.drop(told));
  }

  /** The form's action has ended, so the next save may ask about what it left behind. */
  endAction({ saves }: DocumentFormModelBase): void {
    this.openSaves.release(saves.open);
  }

  private note(form: DocumentFormModelBase, document?: DocumentModelBase): OpenSave {
    const save: OpenSave = {
      time: Date.now(),
      user: this.user,
      company: this.dataService.getPersonalKey(),
      kind: form.DocType,
      known: [...(form.saves.known ?? []), ...(document?.Id ? [document.Id] : [])],
      withTemplate: document instanceof MoneyDocumentModel && !!document.Template,
    };
    this.openSaves.add(save);
    return save;
  }

  /** Hashed, since the login may be kept in the secure store only. */
  private async readUser(): Promise<string> {
    const user = await firstValueIfAny(this.credentials.get()).catch(() => undefined);
    return saltedHash(user?.login?.toLowerCase() ?? '', 'sha256', 'open_saves');
  }

  /** If the user finds the form's new document among those that the bank has got meanwhile, it gets that one's id. */
  private async findOwn(form: DocumentFormModelBase, document: DocumentModelBase): Promise<boolean> {
    const { saves } = form;
    saves.takenOver = undefined;
    const company = this.dataService.getPersonalKey();
    const open = await this.findSaves(form, company);
    if (open.length === 0) {
      return true;
    }
    const days = [document.DocDate ?? new Date(), ...open.map(({ time }) => new Date(time))];
    const ids = open.flatMap(({ documentId }) => documentId ?? []);
    const answer = this.documentService.getUnknownDocuments(form, { days, ids });
    const documents = await firstValueIfAny(answer).catch(() => undefined);
    if (company !== this.dataService.getPersonalKey()) {
      return false;
    }
    const found = documents?.filter(
      (one) => one.Id !== document.Id && open.some((save) => mayComeFrom(save, one)),
    );
    const choice = await this.ask(form, document, found, ids);
    const mayStillCome = ({ documentId, time }: OpenSave) => !documentId && time > Date.now() - longestDelay;
    saves.mayBringSecond = choice === 'another' && open.some(mayStillCome);
    if (choice instanceof DocumentModelBase) {
      await this.deleteImported(form, document.Id);
      // The user may have removed some of the files that the form had sent to it.
      const sent = saves.undeleted?.id === choice.Id ? saves.undeleted!.sent : [];
      const files = [...(document.Files ?? []), ...sent];
      form.setAttachments(
        files.length ? await this.attacher.deleteCopies(form, choice.Id!, files) : choice.Attachments,
      );
      form.Id = document.Id = choice.Id;
      saves.takenOver = open.find((save) => mayComeFrom(save, choice))!;
      saves.open = [saves.takenOver];
    } else if (choice && documents) {
      saves.known = [...(saves.known ?? []), ...idsOf(documents)];
      // Those that have come were shown to the user.
      this.openSaves.drop(found?.length ? open : open.filter((save) => !mayStillCome(save)));
    }
    return !!choice;
  }

  /** The user goes on in another document than the one of the file, which nobody may sign as a second one. */
  private async deleteImported({ place }: DocumentFormModelBase, id?: string): Promise<void> {
    if (id) {
      await firstValueFrom(this.documentService.deleteDocumentById(id)).catch((error) =>
        this.modalService.showAttention(
          ErrorModel.safeCast(error).IsUnanswered
            ? `Банк не ответил, удалён ли документ из файла. Проверьте это ${place}, чтобы он не ушёл вторым.`
            : `Документ из файла остался ${place} без подписи. Удалите его там, чтобы он не ушёл вторым.`,
        ),
      );
    }
  }

  /** The saves that may have brought a document of the form's kind: its own first. */
  private async findSaves(
    { DocType: kind, saves }: DocumentFormModelBase,
    company?: string,
  ): Promise<readonly OpenSave[]> {
    const own = saves.open
      .filter((save) => save.company === company)
      .map((save) => ({ ...save, known: saves.known ?? save.known }));
    const all = await this.openSaves.find({ user: this.user, company, kind });
    return [...own, ...all.filter(({ time }) => !own.some((save) => save.time === time))];
  }

  private async ask(
    { place }: DocumentFormModelBase,
    own: DocumentModelBase,
    documents: readonly DocumentModelBase[] | undefined,
    ownIds: readonly string[],
  ): Promise<DocumentModelBase | 'another' | undefined> {
    if (documents) {
      return documents.length > 0
        ? this.modalService.open(LostDocumentsDialog, { documents, own, ownIds, place }, { place: 'confirm' })
        : 'another';
    }
    const isAgreed = await this.modalService.confirm({
      title: 'Документ уже у банка?',
      message:
        'Прошлая попытка не дошла до конца, а список документов банка не загрузился. Если документ сохранён, появится второй.',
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
      const text = `После попытки, на которую банк не ответил, у него появилось ещё:<br>${names}.<br>Если это второй экземпляр Вашего документа, удалите его ${form.place}.`;
      if (names) {
        this.modalService.showInTurn(() => this.modalService.showAttention(text));
      }
    };
    timer(longestDelay)
      .pipe(
        switchMap(() => this.documentService.getUnknownDocuments(form, { isQuiet: true })),
        takeUntil(this.events.onLeave()),
      )
      .subscribe({ next: tell, error: () => undefined });
  }
}

/**
 * It came then, and could be signed or sent by mistake. That may have happened already, through a colleague or without
 * the user's hearing of it: one that surely is theirs counts until they decide on it, any other for an hour.
 */
function mayComeFrom(
  { documentId, known, time }: OpenSave,
  { CreateStamp, Id, Status }: DocumentModelBase,
): boolean {
  // The phone's clock may be a day off, and in another time zone than the bank's.
  const isFromThen = !CreateStamp || Math.abs(Number(CreateStamp) - time) < 36 * hour;
  const isSigned =
    Status?.SignStatus === SignStatus.signed && !Status.IsDeclined && Status.Status !== 'cancel';
  return (
    (documentId ? documentId === Id : isFromThen) &&
    !known.includes(`${Id}`) &&
    (!!Status?.IsUnsent || (isSigned && (!!documentId || time > Date.now() - hour)))
  );
}

function idsOf(documents: readonly DocumentModelBase[]): readonly string[] {
  return documents.map(({ Id }) => `${Id}`);
}
