import { routesOf } from '@/features/kit/routes';

/** For developers: the sections of the kit that show the bank's data, or a feature's own pieces. */
export const cabinetKitRoutes = routesOf([
  {
    path: 'contragents',
    title: 'Контрагенты',
    load: () => import('@/features/contragents/kit/contragents-section').then((m) => m.ContragentsSection),
  },
  {
    path: 'mail',
    title: 'Почта',
    load: () => import('@/features/mail/kit/mail-section').then((m) => m.MailSection),
  },
  {
    path: 'credits',
    title: 'Кредиты',
    load: () => import('@/features/credits/kit/credits-section').then((m) => m.CreditsSection),
  },
  {
    path: 'login',
    title: 'Вход и регистрация',
    load: () => import('@/features/login/kit/login-section').then((m) => m.LoginSection),
  },
  {
    path: 'settings',
    title: 'Настройки',
    load: () => import('@/features/settings/kit/settings-section').then((m) => m.SettingsSection),
  },
  {
    path: 'push',
    title: 'Push-уведомления',
    load: () => import('@/features/push/kit/push-section').then((m) => m.PushSection),
  },
  {
    path: 'offices',
    title: 'Отделения и банкоматы',
    load: () => import('@/features/offices/kit/offices-section').then((m) => m.OfficesSection),
  },
  {
    path: 'payment-order',
    title: 'Рублевый платёж',
    load: () => import('@/features/payments/kit/payment-order-section').then((m) => m.PaymentOrderSection),
  },
  {
    path: 'currency-transfer',
    title: 'Валютный платеж',
    load: () =>
      import('@/features/payments/kit/currency-transfer-section').then((m) => m.CurrencyTransferSection),
  },
  {
    path: 'deposits',
    title: 'Депозиты',
    load: () => import('@/features/deposits/kit/deposits-section').then((m) => m.DepositsSection),
  },
  {
    path: 'documents',
    title: 'Документы',
    load: () => import('@/features/kit/sections/documents').then((m) => m.DocumentsSection),
  },
  {
    path: 'history',
    title: 'История и выписки',
    load: () => import('@/features/statement/kit/history-section').then((m) => m.HistorySection),
  },
  {
    path: 'templates',
    title: 'Шаблоны',
    load: () => import('@/features/templates/kit/templates-section').then((m) => m.TemplatesSection),
  },
  {
    path: 'products',
    title: 'Пользователь и продукты',
    load: () => import('@/features/kit/sections/products').then((m) => m.ProductsSection),
  },
  {
    path: 'product-views',
    title: 'Списки продуктов',
    load: () => import('@/features/kit/sections/product-views').then((m) => m.ProductViewsSection),
  },
  {
    path: 'accounts',
    title: 'Счета',
    load: () => import('@/features/accounts/kit/accounts-section').then((m) => m.AccountsSection),
  },
  {
    path: 'cards',
    title: 'Карты',
    load: () => import('@/features/cards/kit/cards-section').then((m) => m.CardsSection),
  },
  {
    path: 'orders',
    title: 'Заявки',
    load: () => import('@/features/claims/kit/orders-section').then((m) => m.OrdersSection),
  },
  {
    path: 'currency-control',
    title: 'Валютный контроль',
    load: () =>
      import('@/features/currency-control/kit/currency-control-section').then(
        (m) => m.CurrencyControlSection,
      ),
  },
  {
    path: 'salary',
    title: 'Зарплатный проект',
    load: () => import('@/features/salary-project/kit/salary-section').then((m) => m.SalarySection),
  },
  {
    path: 'pay-control',
    title: 'Сервер PayControl',
    load: () => import('@/features/pay-control/kit/pay-control-section').then((m) => m.PayControlSection),
  },
  {
    path: 'token',
    title: 'Токен и коды',
    load: () => import('@/features/token/kit/token-section').then((m) => m.TokenSection),
  },
]);
