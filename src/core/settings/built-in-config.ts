/** The settings of this app, unless its environment says otherwise. The server may change only a few, named in `server-settings.ts`. */
export const BuiltInConfig = {
  enabledAdditionalSettings: true,
  contentEndpoint: './assets/',
  phoneMask: '+7 (999) 999-99-99',
  location_MP: 'TARN_UL_MP',

  core: { basic: { needEncodeLogin: true, sendSessionId: true } },

  user: {
    endpoints: {
      webChat: 'velk/chat_webim/settings',
      pushRegistration: 'notify/xmpp/registration_device',
      pushCheckDevice: 'notify/xmpp/check_device',
      unsubscribeDevice: 'notify/xmpp/unsubscribe_device',
      changePushStatus: 'json',
      getUnreadPush: 'notify/xmpp/delivery_messages',
      getPushHistory: 'notify/msg/history',
    },
    basic: {
      onShowBlock: true,
      routesForShowBlock: ['operations', 'currency-exchange', 'salary-project'],
      useCustomAuthErrMessage: true,
      customAuthErrMessage: 'Ошибка в логине или пароле. Попробуйте ввести ещё раз.',
      // These match only an empty text: nothing that the user types is removed.
      loginFormReplaceCharacter: { login: '(?!=.*)', password: '(?!=.*)' },
      settingsReplaceCharacter: { login: '(?!=.*)', password: '(?!=.*)' },
      onRestoreEmployee: true,
      pushEnable: false,
    },
    testing: { onTestMode: false },
    demoMode: { login: 'Demo' },
  },

  security: {
    sms: {
      codeAutoSubmit: true,
      codeLength: 6,
      codeFieldMask: '**********',
      codeFieldType: 'number',
    },
  },

  signing: {
    endpoints: { signDocument: 'document/sign/v2' },
    base: {
      offPayControlCancelDocument: true,
      checkPaycontrolTransaction: true,
      checkPaycontrolTransactionCount: 40,
      checkPaycontrolTransactionDelay: 2,
    },
  },

  product: {
    productServiceOptions: { onCreditLines: true },
    productEndPoints: {
      getCardBlockSetup: 'velk/request/lock_card_ul/info',
      getCardHistory: 'velk/card/statement',
      getCreditLines: 'velk/credit_line?sync=true',
    },
    productBasicOptions: {
      mergeCreditPayments: true,
      usePaymentByOverdraft: true,
      creditStatuses: { opened: '0', closed: '1', outstanding: '2' },
      creditTypes: { loan: ['0', '1'], overdraft: '2' },
      creditCodes: { overdraft: '920', overdraftV2: '11240', loan: '11953', tranche: '30172', line: '30173' },
    },
  },

  document: {
    basic: { useMergedStatuses: true, checkCertificateList: true },
    endpoints: {
      createDocument: 'velk/document/create',
      createDeposit: 'velk/request/open_deposit',
      createDepositInfo: 'velk/request/open_deposit/info/products',
      checkTrancheDate: 'velk/request/credit_tranche/check_tranche_date',
      requestOpenCard: 'velk/request_open_card_ul',
      requestOpenCardDocInfo: 'velk/request_open_card_ul/info',
      blockCardRequest: 'velk/request/lock_card_ul',
      unblockCardRequest: 'velk/request_unlock_card_ul',
      changeCardLimits: 'velk/request/change_limit',
      getCardLimits: 'velk/card/limits',
      claimEarlyCredit: 'velk/request/close_credit',
      claimOpenTranche: 'velk/request/credit_tranche',
      infoSetupCredit: 'velk/request/open_credit/info/setup',
      claimOpenTrancheCheckDates: 'velk/request/credit_tranche/check_tranche_date',
      createSalaryPayroll: 'velk/request/payroll',
      smsInform: 'velk/request/sms_inform',
      attachmentInBase64: false,
    },
  },

  paymentOrder: {
    form: {
      editFullNameDisabled: true,
      noNdsInDescription: false,
      noKvoInDescription: true,
      noNdsInDescriptionSelf: true,
      noBudgetNdsInDescription: false,
      noAgreeExtraConditions: true,
      filterAccountsBySubType: false,
      usePaymentByCredit: true,
      showNdsInBudgetForm: true,
      russianAllowOnBudget: true,
      useSalaryPayments: true,
      useCorrTypeSelf: true,
      useDocDateControl: true,
      useDocDateInSimpleForm: true,
      nameRevenueTypeCode: 'Код вида дохода (Наз.пл. (20))',
      hintRevenueTypeCode:
        'Укажите код вида дохода при перечислениях денежных средств по выплатам заработной платы и (или) иных доходов, в отношении которых установлены ограничения (229-ФЗ, ст. 99) и (или) на которые не может быть обращено взыскание (229-ФЗ, ст. 101)',
      thirdPartyPayeeStats: [],
      extendedDayAlert: `
                Внимание! Вы выбрали параметр «Продленный операционный день», который используется для внешних платежей, проводимых после окончания операционного дня Банка.
                При установке данного параметра будет списана комиссия за проведение платежа в продленный операционный день согласно тарифов Банка.
                Не используйте данный параметр для платежей внутри Банка
            `,
    },
  },

  history: {
    basic: {
      usePaymentByCredit: true,
      documentTypes: ['doc_platpor', 'doc_platpor_curr', 'doc_currbuy', 'doc_currsell'],
      periodSplit: true,
      periodOfDays: 31,
      periodQueuing: false,
    },
    claims: {
      documentTypes: [
        'request_open_contr',
        'request_open_credit_velk',
        'request_close_cred_velk',
        'request_credit_tranche_velk',
        'request_open_card_velk',
        'request_lock_card_velk',
        'request_unlock_card_velk',
        'request_change_limit_velk',
        'client_request',
      ],
    },
    endpoints: { getStatementsOnline1CV2: 'velk/statement/offline/ul_get_stmt_1c/1_02' },
    historyFilter: {
      printTypes: ['pdf', 'docx', '1CV1', '1CV2', 'xlsx'],
      useFilterBar: true,
    },
    historyList: {
      sortListOnlyDocDate: true,
      onMergeItemsUseId: true,
      addCreateActionForSpecificLineKind: true,
      onSendAfterSign: true,
      dayCountFuturePayments: 31,
      documentActions: {
        show_receipt: { title: 'Квитанция', enabled: false },
        delete_sign: { title: 'Удалить подпись', enabled: false },
        sign_on_client: { title: 'Подписать и отправить', enabled: true },
        send: { title: 'Отправить', enabled: true },
      },
      orderActions: {
        print_html: { title: 'Печать', enabled: true },
        delete_sign: { title: 'Удалить подпись', enabled: false },
        sign_on_client: { title: 'Подписать и отправить', enabled: true },
        send: { title: 'Отправить', enabled: true },
      },
    },
  },

  mail: {
    mailOptions: {
      offAttachment: false,
      overwriteAttachmentForEdit: false,
      attachmentInBase64: false,
      useDefaultCreate: true,
      onShowRequiredMessagesModal: true,
      defaultCountMonths: 3,
      onBankSection: true,
      useRequestOption: true,
    },
  },

  formControls: { forbiddenExtensions: ['exe', 'msi', 'jar', 'html', 'htm'], maxFileSize: 1 },

  contragent: { contragentFormOptions: { ulFormUniversal: true } },

  templateOptions: {
    basic: { useAmountInDescription: true, resaveDescriptionTemplates: true, onRegularTemplate: true },
  },

  banner: { enabled: { bannerCrm: true } },

  salaryProject: {
    endpoints: {
      importPayroll1c: 'velk/request/payroll/import/1c',
      importPayrollTxt: 'velk/request/payroll/import/txt',
      getEmployees: 'velk/request/salary_list',
      importSalaryList: 'velk/request/salary_list/import',
      getAccounts: 'velk/salary_accounts',
    },
    basic: { bankTypeCodeForValidation: '20', useDictionary: true },
  },

  atm: {
    basic: {
      branchCodes: ['01234', '01050', 'DEP'],
      atmCodes: ['8046', '8169', 'ATM'],
      terminalCodes: ['37395', '37494', 'TSO'],
      useLawRegion: false,
      checkWorking: false,
      multipleTypes: false,
      defaultCoords: [44.948237, 34.100318],
      defaultZoom: 11,
    },
    images: {
      marker: {
        size: { x: 30, y: 38 },
        image: {
          active: mapPin('#F9423A', '#FC9793'),
          open: mapPin('#F9423A', '#FC9793'),
          close: mapPin('#00B7D1', '#74D7E5'),
        },
      },
      cluster: { color: { open: '#F9423A', close: '#00B7D1' } },
    },
  },

  customLogoData: {
    normal: { image: logo(), size: '170px 49px', additionalStyles: { 'margin-left': '1px' } },
    invert: {
      image: logo(),
      size: '100% auto',
      additionalStyles: { 'background-position': '0 50%', width: '71px', height: '46px' },
    },
  },
};

function mapPin(left: string, right: string): string {
  return picture(
    30,
    38,
    `<path fill="${left}" d="M15 0a15 15 0 0 0-15 15c0 10 15 23 15 23z"/>` +
      `<path fill="${right}" d="M15 0a15 15 0 0 1 15 15c0 10-15 23-15 23z"/>` +
      `<circle cx="15" cy="15" r="6" fill="#F3F4F4"/>`,
  );
}

function logo(): string {
  return picture(
    170,
    49,
    '<rect width="49" height="49" rx="14" fill="#00b7d1"/>' +
      '<path d="M13 15.3l11.5 19.2L36 15.3M19.5 15.3l5 8.5 5-8.5" fill="none" stroke="#333e48" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round"/>' +
      '<text x="62" y="34" fill="#fff" font-family="system-ui,sans-serif" font-weight="600" font-size="28">Vornet</text>',
  );
}

function picture(width: number, height: number, content: string): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}
