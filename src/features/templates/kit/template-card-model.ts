import { TemplateModel, TemplateStatus } from '@/payments/templates';

/** A template as a small card with its picture. */
export class TemplateCardModel {
  Name = '';
  Description = '';
  Image?: string;
  ImageUri?: string;
  HoverImageUri?: string;
  FallbackUrl?: string;
  /** The bank can pay by it. */
  IsValid = true;
  ErrorMessage = '';

  static fromModel({ ErrorMessage, Status, TemplateDescription }: TemplateModel): TemplateCardModel {
    const { Name, Description, Image, ImageUri, HoverImageUri, FallbackUrl } = TemplateDescription;
    const IsValid = Status !== TemplateStatus.error;
    const card = { Name, Description, Image, ImageUri, HoverImageUri, FallbackUrl, IsValid, ErrorMessage };
    return Object.assign(new TemplateCardModel(), card);
  }
}
