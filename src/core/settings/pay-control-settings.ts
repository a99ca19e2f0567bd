/*
 * Builds the addresses for PayControl from settings that can change while the app runs. Relative
 * paths are stored as options, and the getters join them to the server's address at each read, so
 * a later layer takes effect without rebuilding anything. The bank's own paths are wrapped by
 * `clientPath` instead and are read directly.
 */
import { ApiPaths, clientPath } from './api-paths';
import { from, group, options, present, settings } from './options';

/**
 * The options behind the getters have names of their own and take the getters' names as keys, so
 * `getUser` in the settings changes `UserPath`, and through it `GetUser`.
 */
const paths = options({
  BasePath: present('api/'),
  UserPath: from('getUser', present('user')),
  RegisterPath: from('register', present('user')),
  CreateTransactionPath: from('createTransaction', present('transaction')),
  TransactionInfoPath: from('getTransactionInfo', present('transaction')),
  ConfirmTransactionPath: from('confirmTransaction', present('transaction/confirm')),
  GetPayControlCertId: clientPath(present('crypto/certificate/paycontrol/free')),
  GetPayControlCertInfo: clientPath(present('crypto/certificate/paycontrol/')),
  GetPayControlKeyInfo: clientPath(present('crypto/certificate/paycontrol/key_info')),
  GetUserInfoByPayControl: clientPath(present('crypto/certificate/paycontrol/userinfo')),
  GetPayControlKeyInfoType: clientPath(present('crypto/certificate/paycontrol/key_info/code_type')),
  UpdatePayControlKey: clientPath(present('crypto/certificate/paycontrol/update')),
  RequespPayControl: clientPath(present('request/')),
});

/** The PayControl server's own paths, and those of the bank that concern its keys. */
export class PayControlEndPoints extends paths {
  get GetUser(): string {
    return this.onPayControl(this.UserPath);
  }
  get Register(): string {
    return this.onPayControl(this.RegisterPath);
  }
  get CreateTransaction(): string {
    return this.onPayControl(this.CreateTransactionPath);
  }
  get GetTransactionInfo(): string {
    return this.onPayControl(this.TransactionInfoPath);
  }
  get ConfirmTransaction(): string {
    return this.onPayControl(this.ConfirmTransactionPath);
  }

  /**
   * Joins the parts as they are: "api/" and "transaction/confirm" give "api/transaction/confirm"
   * after the endpoint. A new `basePath` must therefore end with its own slash.
   */
  private onPayControl(path: string): string {
    return ApiPaths.PaycontrolEndpoint + this.BasePath + path;
  }
}

export const PayControlSettings = settings('payControlOptions', {
  EndPoints: group('endpoints', PayControlEndPoints),
});
