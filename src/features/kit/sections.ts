import { KitSection } from '@/ui/showcase';

/** The sections that need no login. */
export const sections: KitSection[] = [
  {
    path: 'colours',
    title: 'Цвета и текст',
    load: () => import('./sections/colours').then((m) => m.ColoursSection),
  },
  { path: 'icons', title: 'Значки', load: () => import('./sections/icons').then((m) => m.IconsSection) },
  {
    path: 'buttons',
    title: 'Кнопки',
    load: () => import('./sections/buttons').then((m) => m.ButtonsSection),
  },
  {
    path: 'amounts',
    title: 'Суммы',
    load: () => import('./sections/amounts').then((m) => m.AmountsSection),
  },
  { path: 'texts', title: 'Тексты', load: () => import('./sections/texts').then((m) => m.TextsSection) },
  {
    path: 'lists',
    title: 'Списки и подробности',
    load: () => import('./sections/lists').then((m) => m.ListsSection),
  },
  {
    path: 'notices',
    title: 'Сообщения и пустые места',
    load: () => import('./sections/notices').then((m) => m.NoticesSection),
  },
  {
    path: 'dialogs',
    title: 'Диалоги',
    load: () => import('./sections/dialogs').then((m) => m.DialogsSection),
  },
  {
    path: 'shell',
    title: 'Шапка и страницы',
    load: () => import('./sections/shell').then((m) => m.ShellSection),
  },
  {
    path: 'controls',
    title: 'Поля',
    load: () => import('./sections/controls').then((m) => m.ControlsSection),
  },
  { path: 'choices', title: 'Выбор', load: () => import('./sections/choices').then((m) => m.ChoicesSection) },
  { path: 'dates', title: 'Даты', load: () => import('./sections/dates').then((m) => m.DatesSection) },
  { path: 'files', title: 'Файлы', load: () => import('./sections/files').then((m) => m.FilesSection) },
  {
    path: 'signing',
    title: 'Подпись',
    load: () => import('./sections/signing').then((m) => m.SigningSection),
  },
  {
    path: 'payees',
    title: 'Получатели',
    load: () => import('./sections/payees').then((m) => m.PayeesSection),
  },
];
