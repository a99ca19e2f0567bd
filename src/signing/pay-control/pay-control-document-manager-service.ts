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

  /** The ids of what waits now. */
  async getWaiting(): Promise<string[]> {
    return this.pluginService.getTransactionsList(await this.getAccess());
  }

  getTransaction(id: string): PayControlTransactionDocument | undefined {
    return this.Documents()?.find(({ Id }) => Id === id);
  }

  confirmOnline(id: string): Promise<void> {
    return this.decideOne('confirmOnline', id);
  }

  declineOnline(id: string): Promise<void> {
    return this.decideOne('declineOnline', id);
  }

  /** The code that confirms what a scanned QR code describes. */
  async confirmOffline(qrValue: string): Promise<string> {
    return this.diagnostics.follow(
      this.pluginService.confirmOffline(await this.getAccess(), qrValue),
      'Код подтверждения вычислен',
      'Ошибка плагина PayControl при вычислении кода подтверждения: ',
    );
  }

  /** Resolves to those that failed: they stay, unless they were decided elsewhere. */
  confirmAll(): Promise<readonly PayControlTransactionDocument[]> {
    return this.decideAll('confirmOnline');
  }

  declineAll(): Promise<readonly PayControlTransactionDocument[]> {
    return this.decideAll('declineOnline');
  }

  private async decideOne(decision: Decision, id: string): Promise<void> {
    try {
      await this.decide(decision, id);
    } catch (error) {
      await this.forgetDecided();
      throw error;
    }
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

  private async decideAll(decision: Decision): Promise<readonly PayControlTransactionDocument[]> {
    const documents = this.Documents() ?? [];
    const outcomes = await Promise.allSettled(documents.map(({ Id }) => this.decide(decision, Id)));
    documents.forEach((document, index) => (document.IsError = outcomes[index].status === 'rejected'));
    const failed = documents.filter(({ IsError }) => IsError);
    if (failed.length > 0) {
      await this.forgetDecided();
    }
    return failed;
  }

  /** What was decided elsewhere, or by a request whose answer was lost, would fail for ever. */
  private async forgetDecided(): Promise<void> {
    try {
      const ids = await this.getWaiting();
      this.Documents.update((documents) => documents?.filter(({ Id }) => ids.includes(Id)));
    } catch {
      // Without a connection nobody knows: all stay.
    }
  }

  private async getAccess(): Promise<KeyAccess> {
    const access = await this.keyManager.getPayControlReqv();
    if (!access) {
      throw ErrorModel.create('Ключ не привязан в ДБО');
    }
    return access;
  }
}
