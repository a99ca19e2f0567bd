import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/common';
import { AsyncSubject, Observable, firstValueFrom } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { markPage } from '@/core/navigation';
import { ModalService } from '@/ui/dialogs';

/** A page to go to. */
export interface Destination {
  readonly route?: string[];
  readonly queryParams?: object;
}

/** The steps that actions on documents and on templates share. */
@Injectable({ providedIn: 'root' })
export class ActionRunner {
  private readonly modalService = inject(ModalService);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);

  /** Starts an action and shows its failure. Delivers once when it was done, and ends without a value when it wasn't. */
  run(action: () => Promise<boolean>): Observable<void> {
    const done = new AsyncSubject<void>();
    action()
      .then((isDone) => {
        if (isDone) {
          done.next();
        }
      })
      .catch((error: unknown) => void this.modalService.showError(error))
      .finally(() => done.complete());
    return done.asObservable();
  }

  /** Goes to a page that has to be found first, unless the user has gone elsewhere by then. */
  open(find: () => Promise<Destination | undefined>): Observable<void> {
    const isStillHere = markPage(this.router);
    return this.run(async () => {
      const { route, queryParams } = (await find()) ?? {};
      if (!route || !isStillHere()) {
        return false;
      }
      void this.navigation.navigateForward(route, { queryParams });
      return true;
    });
  }

  /** Whether the user agrees to a deletion. The question is markup. */
  askToDelete(title: string, question: string, isCancelBtnLink = false): Promise<boolean> {
    return this.modalService.confirm({ title, message: question, yes: 'Да, удалить', isCancelBtnLink });
  }
}

/** What to say of a deletion that failed. The user may be at something else by then. */
export interface DeletionTexts {
  readonly refused: string;
  readonly unanswered: string;
  /** Of what was to be deleted, as markup. */
  readonly name?: string;
}

/** Waits until the bank has deleted something. */
export function awaitDeletion<T>(
  request: Observable<T>,
  { refused, unanswered, name }: DeletionTexts,
): Promise<T> {
  return firstValueFrom(request).catch((error: unknown) => {
    throw ErrorModel.safeCast(error).explainUnanswered(unanswered).nameRefused(name, refused);
  });
}
