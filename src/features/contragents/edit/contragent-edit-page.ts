import { Component, DestroyRef, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Observable, firstValueFrom, forkJoin, map, of } from 'rxjs';
import { ErrorModel } from '@/core/http';
import { RoutingStateService, routeParameters } from '@/core/navigation';
import { ChangeGuard, Contragent, ContragentType } from '@/documents';
import { ContragentService } from '@/payments/payees';
import { ModalService } from '@/ui/dialogs';
import { UiButtonComponent } from '@/ui/kit';
import { LoadedComponent, PageComponent } from '@/ui/shell';
import { BankService, CompanyCheck, CompanyData, CompanyFollower } from '@/user';
import { listUrl, pageUrl } from '../contragent-action-service';
import { ContragentEditComponent } from './contragent-edit';
import { ContragentEditForm, editableKinds } from './contragent-edit-form';
import { findDuplicate } from './find-duplicate';

/** The form, or why there is none. */
interface Opened {
  readonly form?: ContragentEditForm;
  readonly refusal?: string;
}

/** Makes a counterparty, or changes the one that the address names. */
@Component({
  selector: 'vn-contragent-edit-page',
  imports: [ContragentEditComponent, LoadedComponent, PageComponent, UiButtonComponent],
  template: `
    @let form = data.value()?.form;
    <vn-page [title]="id ? 'Редактировать' : 'Новый контрагент'">
      <vn-loaded
        [data]="data"
        [isEmpty]="!form"
        failedTitle="Не удалось загрузить данные"
        [emptyTitle]="data.value()?.refusal ?? ''"
        emptyIcon="people"
      >
        @if (form) {
          <contragent-edit [form]="form" [newReq]="addsAccount" [inert]="isSaving()" />
        }
      </vn-loaded>
      @if (form) {
        <div page-footer class="side-by-side">
          <vn-ui-button [form]="form" [loading]="isSaving()" (onClick)="submit(form)">Сохранить</vn-ui-button>
          <vn-ui-button type="link" (onClick)="cancel()">Отмена</vn-ui-button>
        </div>
      }
    </vn-page>
  `,
})
export class ContragentEditPage {
  protected readonly id = routeParameters().params['id'];
  protected readonly addsAccount = routeParameters().query['scrollTo'] === 'addAccount';
  protected readonly data = new CompanyData({ load: () => this.open(), isForm: true });
  protected readonly isSaving = signal(false);

  private readonly router = inject(Router);
  private readonly destroyRef = inject(DestroyRef);
  private readonly bankService = inject(BankService);
  private readonly modalService = inject(ModalService);
  private readonly contragentService = inject(ContragentService);
  private readonly changeGuard = inject(ChangeGuard);
  private readonly companyCheck = inject(CompanyCheck);
  private readonly routingState = inject(RoutingStateService);

  constructor() {
    inject(CompanyFollower).keepTyped(() => this.data.value()?.form);
  }

  protected async submit(form: ContragentEditForm): Promise<void> {
    if (this.isSaving() || !form.checkValid()) {
      return;
    }
    const url = this.router.url;
    const isHere = () => !this.destroyRef.destroyed && this.router.url === url;
    const contragent = form.toModel()!;
    this.isSaving.set(true);
    try {
      await this.companyCheck.requireSame();
      if (this.id) {
        // A colleague may have changed the counterparty since it was loaded.
        this.contragentService.setContragentListChange();
      }
      const isMine = await this.changeGuard.mayOverwrite(form, contragent, () =>
        this.contragentService.getById(this.id ?? ''),
      );
      const directory = await firstValueFrom(this.contragentService.getCorrespondentList());
      if (!isMine || form !== this.data.value()?.form) {
        // The user has switched to another company, or wants to see the changes first.
        return;
      }
      const duplicate = findDuplicate(contragent, directory);
      if (!duplicate) {
        await this.save(contragent, isHere);
      } else if (await this.askToOpenDuplicate()) {
        const url = pageUrl(duplicate.Id ?? '', 'detail');
        // Who has left the form comes back to where they are now.
        await (isHere() ? this.routingState.returnTo(url) : this.router.navigateByUrl(url));
      }
    } catch (error) {
      const failure = ErrorModel.safeCast(error);
      if (!isHere()) {
        failure.nameRefused(contragent.Fullname, 'Контрагент не сохранён');
      }
      this.modalService.showError(failure);
    } finally {
      this.isSaving.set(false);
    }
  }

  protected cancel(): void {
    void this.routingState.returnTo(listUrl);
  }

  private open(): Observable<Opened> {
    const record = this.id ? this.contragentService.getById(this.id) : of(undefined);
    return forkJoin([record, this.bankService.getBanksRu()]).pipe(
      map(([stored, banks]) => {
        if (this.id && !stored) {
          return { refusal: 'Нет информации о контрагенте' };
        }
        if (stored && !editableKinds.includes(stored.CorrType ?? ContragentType.UNKNOWN)) {
          return { refusal: 'Редактирование данного типа контрагента временно не доступно' };
        }
        const form = new ContragentEditForm(banks, stored);
        if (this.addsAccount && stored?.Accounts.length) {
          form.addAccountForm();
        }
        return { form };
      }),
    );
  }

  /** The user hears of the end also on another page, but isn't moved there. */
  private async save(contragent: Contragent, isHere: () => boolean): Promise<void> {
    const outcome = await firstValueFrom(this.contragentService.edit(contragent.toDto()));
    if (!outcome.IsSuccess) {
      throw outcome.ErrorModel!;
    }
    const id = outcome.Result || this.id;
    if (isHere()) {
      await this.routingState.returnTo(id ? pageUrl(id, 'detail') : listUrl);
    }
    this.modalService.showSuccess(
      id ? `Контрагент успешно ${this.id ? 'обновлен' : 'создан'}` : 'Контрагент создан',
    );
  }

  private askToOpenDuplicate(): Promise<boolean> {
    return this.modalService.confirm({
      title: 'Внимание',
      message:
        'Контрагент с такими реквизитами ИНН и КПП уже существует. Проверьте, пожалуйста, введенные данные.',
      yes: 'Перейти к созданному контрагенту',
    });
  }
}
