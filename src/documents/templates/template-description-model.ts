import { ApiPaths, TemplateSettings } from '@/core/settings';
import { cleanDto, ServerRecord } from '@/core/utilities';

/** What the user says about a template. */
export class TemplateDescriptionModel {
  Id?: string;
  Name = '';
  Description = '';
  /** Lists show the amount without reading the document. */
  Amount?: string;
  Currency?: string;
  /** Its picture: a data address when it came from the bank, bare Base64 when the user has just chosen it. */
  Image?: string;
  ImageUri?: string;
  HoverImageUri?: string;
  /** Where the picture is when `ImageUri` has none. */
  FallbackUrl?: string;

  fromDto(record: object): void {
    const sent = new ServerRecord(record);
    this.Id = sent.text('id') || undefined;
    this.Name = sent.text('name');
    this.readDescription(sent.text('description'));
    const prefixed = (prefix: string, text?: string) => (text ? prefix + text : undefined);
    const { BasePath } = ApiPaths;
    this.Image = prefixed('data:image/png;base64,', sent.text('image'));
    this.ImageUri = prefixed(BasePath, sent.text('imageUri'));
    this.HoverImageUri = prefixed(BasePath, sent.text('hoverImageUri'));
    this.FallbackUrl = prefixed(`${BasePath}rest/personal/template/image_by_id?template_id=`, this.Id);
  }

  toDto(): Record<string, unknown> {
    const image = this.Image?.replace(/^data:.*?;base64,/, '');
    return cleanDto({ id: this.Id, name: this.Name, description: this.writeDescription(), image });
  }

  setAmount(amount?: string, currency?: string): void {
    this.Amount = amount;
    this.Currency = currency;
  }

  /** The bank has one text for all three. */
  private writeDescription(): string {
    const { Amount, Currency, Description } = this;
    return TemplateSettings.Instance.TemplateOptions.UseAmountInDescription
      ? JSON.stringify({ amount: Amount, currency: Currency, description: Description || undefined })
      : Description;
  }

  private readDescription(text: string): void {
    const parts = TemplateSettings.Instance.TemplateOptions.UseAmountInDescription
      ? parseObject(text)
      : undefined;
    const sent = new ServerRecord(parts);
    this.Description = parts ? sent.text('description') : text;
    this.setAmount(sent.text('amount') || undefined, sent.text('currency') || undefined);
  }
}

function parseObject(text: string): object | undefined {
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === 'object' && value !== null && !Array.isArray(value) ? value : undefined;
  } catch {
    return undefined;
  }
}
