import { BuiltInConfig, applySettings } from '@/core/settings';
import { TemplateDescriptionModel } from './template-description-model';

const read = (description: string) => {
  const template = new TemplateDescriptionModel();
  template.fromDto({ id: '7', name: 'Аренда', description });
  return template;
};

beforeEach(() => applySettings(BuiltInConfig));

it.each([
  ['Каждый месяц', { Description: 'Каждый месяц' }],
  // Texts that only look like what the bank keeps
  ['250', { Description: '250' }],
  ['[1]', { Description: '[1]' }],
  ['{"amount":"250","currency":"RUB"}', { Amount: '250', Currency: 'RUB', Description: '' }],
])('reads %s', (text, expected) => expect(read(text)).toMatchObject(expected));

it.each(['{"amount":"250","currency":"RUB","description":"Каждый месяц"}', '{"description":"Каждый месяц"}'])(
  'writes %s back as it was',
  (description) => expect(read(description).toDto()).toEqual({ id: '7', name: 'Аренда', description }),
);
