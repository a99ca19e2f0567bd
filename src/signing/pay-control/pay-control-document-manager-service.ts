import { Injectable, inject, signal } from '@angular/core';
import { GlobalEventService } from '@/core/events';
import { ErrorModel } from '@/core/http';
import { Diagnostics } from './diagnostics';
import { PayControlKeyManagerService } from './pay-control-key-manager-service';
import { KeyAccess, PayControlPluginService } from './pay-control-plugin-service';
import { PayControlTransactionDocument } from './pay-control-transaction-document';

type Decision = 'confirmOnline' | 'declineOnline';

/** What waits for the user's word in PayControl, and the user's decisions about it. */
@Injectable({ providedIn: 'root' })
export class PayControlDocumentManagerService {
  /** Absent until they are read. */
  readonly Documents = signal<readonly PayControlTransactionDocument[] | undefined>(undefined);

  private readonly keyManager = inject(PayControlKeyManagerService);
  private readonly pluginService = inject(PayControlPluginService);
  private readonly diagnostics = new Diagnostics();
  /** How often what was read went out of date. */
  private changes = 0;

  constructor() {
    inject(GlobalEventService)
      .onUnauthorize()
      .subscribe(() => this.clear());
  }

  /** Something new is waiting: what was read is out of date. */
  clear(): void {
    this.changes++;
    this.Documents.set(undefined);
  }

  /** Reads what waits now, once more if something new came meanwhile. */
  async getTransactionsList(): Promise<void> {
    const { changes } = this;
    const access = await this.getAccess();
    const ids = await this.pluginService.getTransactionsList(access);
    const read = async (id: string) =>
      new PayControlTransactionDocument(id, await this.pluginService.getTransactionData(access, id));
    const documents = await Promise.all(ids.map(read));
    if (changes !== this.changes) {
      return this.getTransactionsList();
    }
    this.Documents.set(documents);
  }

  getTransaction(id: string): PayControlTransactionDocument | undefined {
    return this.Documents()?.find(({ Id }) => Id === id);
  }

  confirmOnline(id: string): Promise<void> {
    return this.decide('confirmOnline', id);
  }

  declineOnline(id: string): Promise<void> {
    return this.decide('declineOnline', id);
  }

  /** The code that confirms what a scanned QR code describes. */
  async confirmOffline(qrValue: string): Promise<string> {
    return this.diagnostics.follow(
      this.pluginService.confirmOffline(await this.getAccess(), qrValue),
      'Код подтверждения вычислен',
      'Ошибка плагина PayControl при вычислении кода подтверждения: ',
    );
  }

  /** Resolves to the number of those that failed: they stay. */
  confirmAll(): Promise<number> {
    return this.decideAll('confirmOnline');
  }

  declineAll(): Promise<number> {
    return this.decideAll('declineOnline');
  }

  private async decide(decision: Decision, id: string): Promise<void> {
    const [done, doing] =
      decision === 'confirmOnline' ? ['подтверждена', 'подтверждении'] : ['отклонена', 'отклонении'];
    await this.diagnostics.follow(
      this.pluginService[decision](await this.getAccess(), id),
      `Транзакция ${id} успешно ${done}`,
      `Ошибка при ${doing} транзакции ${id}`,
    );
    this.Documents.update((documents) => documents?.filter(({ Id }) => Id !== id));
  }

  private async decideAll(decision: Decision): Promise<number> {
    const documents = this.Documents() ?? [];
    const outcomes = await Promise.allSettled(documents.map(({ Id }) => this.decide(decision, Id)));
    documents.forEach((document, index) => (document.IsError = outcomes[index].status === 'rejected'));
    return documents.filter(({ IsError }) => IsError).length;
  }

  private async getAccess(): Promise<KeyAccess> {
    const access = await this.keyManager.getPayControlReqv();
    if (!access) {
      throw ErrorModel.create('Ключ не привязан в ДБО');
    }
    return access;
  }
}
