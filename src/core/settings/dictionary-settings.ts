import { clientPath, publicPath, publicWithoutRestPath } from './api-paths';
import { from, group, options, settings, truthy } from './options';

export class DictionaryEndPoints extends options({
  /** Followed by a dictionary's service name. */
  Dictionary: publicWithoutRestPath(truthy('json?service=')),
  DictionaryBasePath: publicWithoutRestPath('json'),
  CustomDictionary: clientPath(truthy('dic/')),
  PublicPath: publicPath(''),
  CurrTimePayService: from('currTimePay', truthy('')),
}) {
  /** The bank's hours for currency operations; empty while no service is configured. */
  get CurrTimePay(): string {
    return this.CurrTimePayService && this.Dictionary + this.CurrTimePayService;
  }
}

export const DictionarySettings = settings('dictionary', {
  EndPoints: group('endpoints', DictionaryEndPoints),
});
