import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ErrorModel } from '@/core/http';
import { RoutingStateService } from '@/core/navigation';
import { escapeHtml } from '@/core/utilities';
import { ContragentAccount, ContragentType } from '@/documents';
import { ContragentService } from '@/payments/payees';
import { ModalService } from '@/ui/dialogs';
import { ActionButtonModel } from '@/ui/kit';
import { ContragentModel } from './contragent-model';

const root = '/cabinet/contragents';

export const listUrl = `${root}/list`;

export function pageUrl(id: string, page: 'detail' | 'edit' | 'about' | 'history'): string {
  return `${root}/${encodeURIComponent(id)}/${page}`;
}

/** The menu of a counterparty. Only one with an account can be paid. */
export function getMenu({ Accounts }: ContragentModel): ActionButtonModel[] {
  return [
    ...(Accounts.length ? [new ActionButtonModel('create_transfer', 'Создать платеж')] : []),
    new ActionButtonModel('update', 'Редактировать'),
    new ActionButtonModel('delete', 'Удалить'),
  ];
}

/** The bank knows these actions, but no menu offers them. */
const unsupported = [
  'copy',
  'print',
  'include_in_need_control',
  'check_include_in_trusted',
  'sign_on_client',
  'include_in_trusted',
];

/** Carries out what the user chooses for a counterparty. */
@Injectable({ providedIn: 'root' })
export class ContragentActionService {
  private readonly router = inject(Router);
  private readonly routingState = inject(RoutingStateService);
  private readonly modalService = inject(ModalService);
  private readonly contragentService = inject(ContragentService);

  /** A payment goes to `account`. Without one, its form takes the only account, or asks for one of several. */
  handleContragentAction(action: string, contragent?: ContragentModel, account?: ContragentAccount): void {
    if (unsupported.includes(action)) {
      this.modalService.showError('Это действие с контрагентом недоступно.');
    } else if (action === 'create' || action === 'create_curr') {
      this.open(`${root}/add`);
    } else if (contragent && (action === 'view' || action === 'update')) {
      this.open(pageUrl(contragent.Id, action === 'view' ? 'detail' : 'edit'));
    } else if (contragent && action === 'create_transfer') {
      this.createTransfer(contragent, account);
    } else if (contragent && action === 'delete') {
      void this.delete(contragent);
    }
  }

  private createTransfer({ Id, Accounts, TypeId }: ContragentModel, account?: ContragentAccount): void {
    const paid = account ?? Accounts.at(0);
    if (paid) {
      const budget = TypeId === ContragentType.TAMOZH ? 'tamozh' : 'nalog';
      const isBudget = paid.AccType === ContragentType.BUDGET;
      const form = isBudget ? `payment-order-budget/${budget}/contragent` : 'payment-order-rub-contragent';
      const chosen = account?.Id ? [account.Id] : [];
      void this.router.navigate([`/cabinet/operations/${form}`, Id, ...chosen]);
    }
  }

  private async delete({ Id, Fullname }: ContragentModel): Promise<void> {
    const name = Fullname && ` "${escapeHtml(Fullname)}"`;
    const message = `Вы действительно хотите удалить контрагента${name}?`;
    if (!(await this.modalService.confirm({ title: 'Удалить документ', message }))) {
      return;
    }
    this.contragentService.deleteById(Id).subscribe({
      next: () => void this.tellDeleted(Id),
      error: (error: unknown) =>
        this.modalService.showError(ErrorModel.safeCast(error).nameRefused(Fullname, 'Контрагент не удалён')),
    });
  }

  /** Only a user who still looks at the deleted counterparty is moved. */
  private async tellDeleted(id: string): Promise<void> {
    if (this.router.url === pageUrl(id, 'detail')) {
      await this.routingState.returnTo(listUrl);
    }
    this.modalService.showSuccess('Контрагент успешно удалён');
  }

  private open(url: string): void {
    void this.router.navigateByUrl(url);
  }
}
