/*
 * Loads the subscription records and wraps each one in a model, keeping their order.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { SmsSubscriptionRecords } from '@/products/sms-subscriptions';
import { SmsInformSubscriptionModel } from './sms-inform-subscription-model';

/** The company's subscriptions to SMS about its accounts. */
@Injectable({ providedIn: 'root' })
export class SmsInformService {
  private readonly records = inject(SmsSubscriptionRecords);

  /**
   * A model's `Id` comes from `newGuid()` and not from the record, so it can't match subscriptions
   * between two loads.
   */
  getSmsInformAccounts(): Observable<SmsInformSubscriptionModel[]> {
    return this.records
      .load()
      .pipe(map((records) => records.map((record) => new SmsInformSubscriptionModel(record))));
  }
}
