/*
 * Turns the server's records of credit programs and their groups into typed models. A program
 * shares the group's fields and adds its conditions, which arrive as a flat list and are gathered
 * into blocks by their order.
 */
import { ApiPaths } from '@/core/settings';
import { ServerModel, ServerRecord, groupByKey } from '@/core/utilities';

/** One set of conditions of a program; a text is empty where the bank gives none. */
export interface CreditProgramInfoBlock {
  readonly Order: string;
  readonly Period: string;
  readonly Amount: string;
  readonly Purposes: string;
  readonly Rates: string;
  readonly Provision: string;
}

/** A group of the bank's credit programs. */
export class CreditProgramGroupModel extends ServerModel {
  readonly Id = this.sent.text('id');
  readonly Code = this.sent.text('code');
  readonly Caption = this.sent.text('caption');
  readonly Description = this.sent.text('description');
  readonly OrderNum = this.sent.number('orderNum');
  readonly Status = this.sent.text('status');
  /** An address; empty without a picture. */
  readonly Image = toAddress(this.sent.text('image'));
  readonly HoverImage = toAddress(this.sent.text('hoverimage'));
}

/** A credit that the bank offers. */
export class CreditProgramModel extends CreditProgramGroupModel {
  /**
   * Replaces the group's value with the text as sent, without the base path in front.
   */
  override readonly HoverImage = this.sent.text('hoverimage');
  readonly ParentId = this.sent.text('parentId');
  readonly Favourites = this.sent.flag('favourites');
  readonly ProductInfos = readBlocks(this.sent.list('productInfos'));
}

/**
 * An empty path stays empty instead of becoming the bare base path. One trailing slash is cut, so
 * "base/" and "/a.png" join as "base/a.png".
 */
function toAddress(path: string): string {
  return path && ApiPaths.BasePath.replace(/\/$/, '') + path;
}

/**
 * Records "1 PERIOD", "1 RATES" and "2 PERIOD" give two blocks, the first with an empty Amount.
 */
function readBlocks(records: readonly object[]): CreditProgramInfoBlock[] {
  const items = records.map((record) => new ServerRecord(record));
  return groupByKey(items, (item) => item.text('order')).map(({ Key, Values }) => {
    // The first record with the caption wins; unlisted captions are ignored.
    const read = (caption: string) =>
      Values.find((item) => item.text('caption') === caption)?.text('description') ?? '';
    return {
      Order: Key,
      Period: read('PERIOD'),
      Amount: read('AMOUNT'),
      Purposes: read('PURPOSES'),
      Rates: read('RATES'),
      Provision: read('PROVISION'),
    };
  });
}
