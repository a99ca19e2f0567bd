import { ServerModel } from '@/core/utilities';

const megabytesIn: Readonly<Record<string, number>> = { Bit: 0.000000125, KB: 1 / 1024, MB: 1, GB: 1024 };

/** How large the files may be that the company sends to the bank. */
export class AttachmentSizeSettings extends ServerModel {
  readonly maxTotalSize = this.sent.number('ATTACH/MAX_TOTAL_SIZE');
  readonly fileUnit = this.sent.text('ATTACH/FILESIZE_UNIT');

  /** The limit in megabytes; absent when the bank sets none. */
  get fileSize(): number | undefined {
    return this.maxTotalSize && this.fileUnit
      ? this.maxTotalSize * (megabytesIn[this.fileUnit] ?? 1)
      : undefined;
  }
}
