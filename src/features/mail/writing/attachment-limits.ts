import { asList } from '@/core/utilities';
import type { DocumentSetting } from '@/documents';
import type { FileDialogOptions } from '@/ui/forms';

const units: Record<string, number> = { mb: 1024 * 1024, kb: 1024 };

/** The size and the kinds of files that the bank takes with a letter. What it doesn't name stays the field's own. */
export function readAttachmentLimits(
  setup: readonly DocumentSetting[],
): Pick<FileDialogOptions, 'maxFilesSize' | 'allowedExtensions'> {
  const read = (name: string) => setup.find((setting) => setting.name === `ATTACH/${name}`)?.value;
  const size =
    (units[`${read('FILESIZE_UNIT') ?? 'mb'}`.toLowerCase()] ?? 1) * Number(read('MAX_TOTAL_SIZE'));
  const named = asList<unknown>(read('FILE_EXTENSIONS'))
    .flatMap((list) => (typeof list === 'string' ? list.toLowerCase().split(',') : []))
    .map((extension) => extension.trim())
    .filter(Boolean);
  const photos = ['jpg', 'jpeg'];
  return {
    maxFilesSize: size > 0 ? size : undefined,
    allowedExtensions: [
      ...new Set([...named, ...(named.some((name) => photos.includes(name)) ? photos : [])]),
    ],
  };
}
