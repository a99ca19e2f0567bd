/*
 * Holds the kit's sections as plain data: a path, a title and a function that imports the
 * component when it is called. routesOf renames load to loadComponent and copies the other
 * properties unchanged, so each entry becomes a route beside the contents page. KitPage draws its
 * links from the same array, so the order here is the order on screen. Because title is copied
 * too, it also lands in the title property of Angular's Route, which the router uses for the
 * document title.
 */
import { KitSection } from '@/ui/showcase';

/** The sections that need no login. */
export const sections: KitSection[] = [
  {
    path: 'colours',
    title: 'Цвета и текст',
    // The promise gives the whole module and then picks the class by its exported name, so
    // renaming a section class means changing its entry here as well. Paths must stay unique: the
    // router takes the first match, and KitPage tracks its links by path.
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
    path: 'folding',
    title: 'Раскрывающиеся блоки',
    load: () => import('./sections/folding').then((m) => m.FoldingSection),
  },
  {
    path: 'gestures',
    title: 'Жесты и фокус',
    load: () => import('./sections/gestures').then((m) => m.GesturesSection),
  },
  {
    path: 'scrolling',
    title: 'Прокрутка',
    load: () => import('./sections/scrolling').then((m) => m.ScrollingSection),
  },
  { path: 'frames', title: 'Рамки', load: () => import('./sections/frames').then((m) => m.FramesSection) },
  {
    path: 'small-pieces',
    title: 'Мелочи',
    load: () => import('./sections/small-pieces').then((m) => m.SmallPiecesSection),
  },
  {
    path: 'dialog-options',
    title: 'Возможности диалогов',
    // The router compares whole path segments, so 'dialog-options' doesn't clash with 'dialogs'
    // above, in whatever order they stand.
    load: () => import('./sections/dialog-options').then((m) => m.DialogOptionsSection),
  },
  {
    path: 'routing',
    title: 'Переходы',
    load: () => import('./sections/routing').then((m) => m.RoutingSection),
    // This entry has child routes besides its own component. routesOf passes loadChildren through
    // untouched, so the paths in stepRoutes continue the path 'routing', and the section's
    // component stays their parent.
    loadChildren: () => import('./sections/routing-steps').then((m) => m.stepRoutes),
  },
  {
    path: 'controls',
    title: 'Поля',
    load: () => import('./sections/controls').then((m) => m.ControlsSection),
  },
  { path: 'choices', title: 'Выбор', load: () => import('./sections/choices').then((m) => m.ChoicesSection) },
  { path: 'dates', title: 'Даты', load: () => import('./sections/dates').then((m) => m.DatesSection) },
  {
    path: 'field-variants',
    title: 'Другие поля и маски',
    load: () => import('./sections/field-variants').then((m) => m.FieldVariantsSection),
  },
  {
    path: 'field-behaviour',
    title: 'Поведение и проверки полей',
    load: () => import('./sections/field-behaviour').then((m) => m.FieldBehaviourSection),
  },
  {
    path: 'choice-variants',
    title: 'Другие виды выбора',
    load: () => import('./sections/choice-variants').then((m) => m.ChoiceVariantsSection),
  },
  {
    path: 'date-variants',
    title: 'Другие календари',
    load: () => import('./sections/date-variants').then((m) => m.DateVariantsSection),
  },
  {
    path: 'sliders',
    title: 'Ползунки',
    load: () => import('./sections/sliders').then((m) => m.SlidersSection),
  },
  { path: 'files', title: 'Файлы', load: () => import('./sections/files').then((m) => m.FilesSection) },
  {
    path: 'logins',
    title: 'Другие способы входа',
    load: () => import('./sections/logins').then((m) => m.LoginsSection),
  },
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
