/*
 * Flattens server answers about cards into plain fields, so that callers needn't walk the nested
 * records. Text fields are copied as sent, while pictures pass through `picture`, which puts the
 * base path before them.
 */
import { ApiPaths } from '@/core/settings';
import { ServerModel, ServerRecord } from '@/core/utilities';

/** The bank and the look of a card, known from the first digits of its number. A picture that isn't sent is empty. */
export class CardDesignModel extends ServerModel {
  /**
   * Both nested records must be declared above the fields that read them, since fields are
   * initialised in order.
   */
  private readonly cardType = new ServerRecord(this.sent.record('cardType'));
  private readonly paySystem = new ServerRecord(this.sent.record('intPaySystem'));

  readonly Bin = this.sent.text('bin');
  readonly BankBik = this.sent.text('bankBik');
  readonly BankName = this.sent.text('bankName');
  readonly Owner = this.sent.text('owner');
  readonly Color = this.sent.text('color');
  readonly ImageData = picture(this.sent, 'imageData');
  readonly ImageUrl = picture(this.sent, 'imageUrl');
  readonly HoverimageData = picture(this.sent, 'hoverimageData');
  readonly HoverimageUrl = picture(this.sent, 'hoverimageUrl');

  readonly CardCode = this.cardType.text('code');
  readonly CardCaption = this.cardType.text('caption');
  readonly CardDescription = this.cardType.text('description');
  readonly CardImageData = picture(this.cardType, 'imageData');

  readonly PaySystemCode = this.paySystem.text('code');
  readonly PaySystemName = this.paySystem.text('name');
  readonly PaySystemDescription = this.paySystem.text('description');
  readonly PaySystemImageData = picture(this.paySystem, 'imageData');
  readonly PaySystemHoverimageData = picture(this.paySystem, 'hoverimageData');
}

/** A card of another bank that a document may name. */
export class CardShortModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Name = this.sent.text('name');
  readonly EmbossedName = this.sent.text('embossedName');
  readonly ExpireDate = this.sent.text('expireDate');
  readonly Mask = this.sent.text('mask');
  readonly Pan = this.sent.text('pan');
  /**
   * A yes-or-no flag here, though `Owner` in `CardDesignModel` is text.
   */
  readonly Owner = this.sent.flag('owner');
}

/**
 * Tells a missing picture from a sent one: "/a.png" becomes the base path followed by "/a.png",
 * and an absent key gives an empty string. Without the check a missing picture would still get the
 * base path and look like an address.
 */
function picture(record: ServerRecord, key: string): string {
  return record.has(key) ? ApiPaths.BasePath + record.text(key) : '';
}
