import { Injectable, inject } from '@angular/core';
import { Observable, map } from 'rxjs';
import { saltedHash } from '@/core/hashes';
import { readData, requestService } from '@/core/http';
import { ProductSettings } from '@/core/settings';
import { AmountValue, ServerRecord, asRecords, generateSalt } from '@/core/utilities';
import { CacheType, DataService } from '@/user';
import {
  SelfTransferCardCorrespondent,
  SelfTransferCorrespondent,
  SelfTransferPhoneCorrespondent,
} from './correspondents';
import { CardDesignModel } from './other-cards';

/** Where the bank is to send the requisites of the product with this id. */
export interface SendRequisitesDto {
  readonly id: string;
  readonly email?: string;
  readonly phone?: string;
}

/** All that the company has, one total for each currency. */
export interface ProductBalances {
  readonly Balance: readonly AmountValue[];
}

/** What the bank tells and does beside the lists of products: owners, cards of other banks, totals, letters. */
@Injectable({ providedIn: 'root' })
export class ProductLookupService {
  private readonly requestService = inject(requestService);
  private readonly dataService = inject(DataService);
  private readonly endpoints = ProductSettings.Instance.ProductEndPoints;
  private readonly salt = generateSalt();

  getAccountUserInfo(accountNumber: string): Observable<SelfTransferCorrespondent> {
    return this.ask('ACCOUNT_USER_INFO', accountNumber, this.endpoints.GetAccountUserInfo, {
      account_number: accountNumber,
    }).pipe(map((data) => new SelfTransferCorrespondent(data)));
  }

  getCardUserInfo(cardNumber: string): Observable<SelfTransferCardCorrespondent> {
    // A card's full number is kept nowhere, not even as a key of the cache.
    const key = saltedHash(cardNumber, 'sha256', this.salt);
    return this.ask('CARD_USER_INFO', key, this.endpoints.GetCardUserInfo, { card_number: cardNumber }).pipe(
      map((data) => new SelfTransferCardCorrespondent(data)),
    );
  }

  getPhoneUserInfo(phoneNumber: string): Observable<SelfTransferPhoneCorrespondent> {
    return this.ask('PHONE_USER_INFO', phoneNumber, this.endpoints.GetPhoneUserInfo, { phoneNumber }).pipe(
      map((data) => new SelfTransferPhoneCorrespondent(data)),
    );
  }

  /** An empty model when the bank doesn't know these first digits. */
  getInfoByBin(bin: string): Observable<CardDesignModel> {
    return this.ask('CARD_BIN_INFO', bin, this.endpoints.GetCardBinInfo, { bin }).pipe(
      map((data) => new CardDesignModel(asRecords(data).at(0))),
    );
  }

  getMyFinance(): Observable<ProductBalances> {
    return readData(this.requestService.getLocked<object[]>(this.endpoints.getMyFinance)).pipe(
      map((data) => asRecords(data).map((entry) => new ServerRecord(entry))),
      map((totals) => ({
        Balance: totals.map(
          (total) => new AmountValue(total.number('amount') ?? 0, total.text('currISOCode')),
        ),
      })),
    );
  }

  sendRequisitesEmail({ id, email, phone }: SendRequisitesDto): Observable<void> {
    const body = { id, ...(email && { email }), ...(phone && { phone }) };
    return readData(this.requestService.post(this.endpoints.SendProductRequisitesEmail, body)).pipe(
      map(() => undefined),
    );
  }

  private ask(tag: string, item: string, url: string, params: object): Observable<object> {
    return this.dataService.runCached({ key: tag + item, type: CacheType.Personal, tags: tag }, () =>
      readData(this.requestService.get<object>(url, { params })),
    );
  }
}
