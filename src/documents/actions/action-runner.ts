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

  /**
   * Starts an action and shows its failure. Delivers once when it was done, and ends without a value when it wasn't. Who
   * is on another page by then would take a refusal for that of what they do there: they read `name`, too.
   */
  run(action: () => Promise<boolean>, name?: string): Observable<void> {
    const done = new AsyncSubject<void>();
    const isStillHere = markPage(this.router);
    action()
      .then((isDone) => {
        if (isDone) {
          done.next();
        }
      })
      .catch((error: unknown) => {
        const title = 'Не выполнено то, что Вы начали на другой странице';
        this.modalService.showError(
          isStillHere() ? error : ErrorModel.safeCast(error).nameRefused(name, title),
        );
      })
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

/** Waits for the bank's answer. A request that was dropped, as by a change of the company, may have reached the bank. */
export function awaitAnswer<T>(request: Observable<T>, withoutAnswer: string): Promise<T> {
  return firstValueFrom(request).catch((error: unknown) => {
    throw ErrorModel.safeCast(error).explainUnanswered(withoutAnswer);
  });
}
