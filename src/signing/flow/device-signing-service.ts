import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ErrorModel, readData, requestService } from '@/core/http';
import { SigningSettings } from '@/core/settings';
import { base64ToBytes, isEmpty } from '@/core/utilities';
import { CryptoSecurityModel } from '@/signing/confirmation';
import {
  CryptoKeyManagerService,
  CryptoProviderRegistry,
  CryptoService,
  createCryptoViewModel,
} from '@/signing/token';
import { SignRequest } from './sign-request';

/** What the bank wants signed for a document, and the token's signature under it. Both are base64. */
export interface SignedData {
  readonly id: string;
  readonly data: string;
  readonly signature: string;
}

/** Signs documents with a certificate on a token. */
@Injectable({ providedIn: 'root' })
export class DeviceSigningService {
  private readonly requestService = inject(requestService);
  private readonly registry = inject(CryptoProviderRegistry);
  private readonly cryptoService = inject(CryptoService);
  private readonly keyManager = inject(CryptoKeyManagerService);

  /** Lets the token sign every document. Nothing when the user gave up; the bank has no signature yet. */
  async signOnDevice(request: SignRequest, model: CryptoSecurityModel): Promise<SignedData[] | undefined> {
    const ids = request.documents.Ids;
    if (ids.length === 0) {
      throw ErrorModel.create('Нет документов для подписи');
    }
    // Only to tell that nothing is plugged in: the certificate names its device itself.
    await createCryptoViewModel(this.registry, model);
    const data = await Promise.all(ids.map((id) => this.getData(request, id)));
    if (request.isClosed?.()) {
      return undefined;
    }
    const sign = () =>
      this.cryptoService.signData(model, data).catch((error: unknown) => {
        // A token takes its time. Asked now, its PIN would seem to be for what the user does by then.
        if (request.isClosed?.()) {
          return undefined;
        }
        throw error;
      });
    const signatures = await this.keyManager.catchTokenPinError(sign);
    return request.isClosed?.()
      ? undefined
      : signatures?.map((signature, index) => ({ id: ids[index], data: data[index], signature }));
  }

  /** Hands the signatures to the bank. Ends when it has answered for each, and fails unless it took them all. */
  async write(request: SignRequest, signed: readonly SignedData[]): Promise<void> {
    const answers = await Promise.allSettled(signed.map((one) => this.writeOne(request, one)));
    const failed = answers.filter((answer) => answer.status === 'rejected');
    if (failed.length === 0) {
      return;
    }
    const failure: unknown = failed[0].reason;
    const taken = signed.length - failed.length;
    if (taken > 0 && failure instanceof ErrorModel) {
      // Those that are signed leave the list of what waits for a signature, and nothing else would tell why.
      const note = `Подписано, но не отправлено: ${taken} из ${signed.length}.`;
      failure.ErrorText = [failure.ErrorText, note].filter(Boolean).join('<br>');
    }
    throw failure;
  }

  private async getData({ documents, certificate }: SignRequest, id: string): Promise<string> {
    const answer = this.requestService.get<string | null>(
      SigningSettings.Instance.EndPoints.CryptoGetDocumentData,
      {
        params: {
          doc_id: id,
          doc_module: documents.DocModule,
          doc_type: documents.DocType,
          lib_id: certificate.LibId,
        },
        headers: { Accept: 'text/plain' },
        responseType: 'text',
      },
    );
    const data = (await firstValueFrom(readData(answer)))?.trim() ?? '';
    if (!/^[a-z\d+/\s]+[=\s]*$/i.test(data)) {
      throw ErrorModel.create('Банк не передал данные для подписи');
    }
    return data;
  }

  private async writeOne(
    { documents, certificate, signature }: SignRequest,
    signed: SignedData,
  ): Promise<void> {
    const { CryptoVerifyDocumentSigning, DeleteSignDocument } = SigningSettings.Instance.EndPoints;
    const body = {
      certSerial: signature?.Serial ?? certificate.Serial,
      data: toNumbers(signed.data),
      docModule: documents.DocModule,
      docType: documents.DocType,
      id: signed.id,
      libId: certificate.LibId,
      signedData: toNumbers(signed.signature),
    };
    const request = signature
      ? this.requestService.postLocked(DeleteSignDocument, body, { params: { sign_id: signature.SignId } })
      : this.requestService.post(CryptoVerifyDocumentSigning, body);
    const answer = await firstValueFrom(readData(request));
    // An answer without content proves no signature: the document itself has to.
    if (!signature && isEmpty(answer)) {
      throw new ErrorModel();
    }
  }
}

function toNumbers(base64: string): number[] {
  return [...base64ToBytes(base64)];
}
