import { TemplateSettings } from '@/core/settings';
import { cleanDto, ServerRecord } from '@/core/utilities';

/** What the user says about a template. */
export class TemplateDescriptionModel {
  Id?: string;
  Name = '';
  Description = '';
  /** Lists show the amount without reading the document. */
  Amount?: string;
  Currency?: string;

  fromDto(record: object): void {
    const sent = new ServerRecord(record);
    this.Id = sent.text('id') || undefined;
    this.Name = sent.text('name');
    this.readDescription(sent.text('description'));
  }

  toDto(): Record<string, unknown> {
    return cleanDto({ id: this.Id, name: this.Name, description: this.writeDescription() });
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
