import {
  ApiPaths,
  AppEnvironment,
  ClientType,
  clientPath,
  flag,
  group,
  merged,
  number,
  options,
  present,
  settings,
  truthy,
  type ActionOptions,
} from '@/core/settings';

export class MailEndPoints extends options({
  GetUnreadMessageCorporate: clientPath(truthy('mail2client/unread')),
  GetUnreadMessageCorporateV2: clientPath(truthy('mail2client/unread/v2')),
  AttachFile: clientPath(present('attachment')),
  DeleteAttachFile: clientPath(present('attachment')),
  GetMailsDocs: clientPath('document/visual/fordates'),
  GetMailTypes: clientPath('dic/mail_type'),
  GetBankSection: clientPath('dic/bank_section'),
  GetMailDocSettings: clientPath('mail2bankfl/info/setup'),
  Prefix: present(''),
}) {
  get GetSourceMessage(): string {
    const isPerson = AppEnvironment.Instance.ClientType === ClientType.Fl;
    return ApiPaths.ClientRestPath + (isPerson ? 'mail2bankfl' : 'mail2bank');
  }

  /** The limits of attachments. */
  get GetInvestmentsOption(): string {
    return `${ApiPaths.ClientRestPath}${this.Prefix}mail2bank/info/setup`;
  }
}

export class MailOptions extends options({
  OnMailType: flag(),
  OnBankSection: flag(),
  OffAttachment: flag(),
  /** Attachments travel as text in a JSON body instead of a multipart form. */
  AttachmentInBase64: flag(),
  OverwriteAttachmentForEdit: flag(),
  /** Messages are saved like any document. */
  UseDefaultCreate: flag(),
  OnShowRequiredMessagesModal: flag(),
  /** The months that the list shows at first. */
  DefaultCountMonths: number(),
  UseRequestOption: flag(),
  MessageActions: merged<ActionOptions>({
    answer: { title: 'Ответить', enabled: true, order: 2 },
    update: { title: 'Редактировать', enabled: true, order: 4 },
    copy: { title: 'Копировать', enabled: true, order: 2 },
    sign_and_send: { title: 'Подписать и отправить', enabled: true, order: 3 },
    send: { title: 'Отправить', enabled: false, order: 3 },
    print: { title: 'Печать', enabled: true, order: 1 },
    delete: { title: 'Удалить', enabled: true, order: 0 },
  }),
}) {}

export const MailSettings = settings('mail', {
  EndPoints: group('endpoints', MailEndPoints),
  MailOptions: group('mailOptions', MailOptions),
});
