import { Subject } from 'rxjs';
import { bytesToBase64 } from '@/core/utilities';
import { TemplateDescriptionModel, TemplateEditForm } from '@/documents';
import { FileDialogModel } from '@/ui/forms';

const types = ['image/jpg', 'image/png', 'image/jpeg'];
const maxBytes = 500_000;
const maxPixels = 500;

/** The name and description of a template, and a small picture for it. */
export class TemplatePictureForm extends TemplateEditForm {
  readonly picture = new FileDialogModel('SelectedFile', {
    forbiddenExtensions: ['exe', 'jar', 'msi'],
    maxSingleFileSize: 4_194_304,
    hideList: true,
  });
  /** Why a file was refused; an empty text when it was accepted. */
  readonly OnFileUpload = new Subject<string>();

  /** The last choice, if it was accepted. */
  SelectedFile?: File;
  /** The last picture that was accepted. */
  SelectedImageBase64?: string;

  constructor() {
    super();
    this.addControl(this.picture);
    this.picture.ValueChanges.subscribe(([file]) => file && void this.choose(file));
  }

  protected override updateModel(template: TemplateDescriptionModel): void {
    super.updateModel(template);
    template.Image = this.SelectedImageBase64;
  }

  private async choose(file: File): Promise<void> {
    this.SelectedFile = undefined;
    const image = await readPicture(file).catch(() => undefined);
    if (file !== this.picture.CurrentValue[0]) {
      return;
    }
    if (image) {
      this.SelectedImageBase64 = image;
      this.SelectedFile = file;
      this.OnFileUpload.next('');
    } else {
      this.OnFileUpload.next('Выберите изображение размером не более 500px х 500px в формате jpg или png.');
      this.picture.OnCancelUpload.next();
    }
  }
}

/** Its Base64, if it is small enough. Fails when it is no picture. */
async function readPicture(file: File): Promise<string | undefined> {
  if (!types.includes(file.type) || file.size > maxBytes) {
    return undefined;
  }
  const bitmap = await createImageBitmap(file);
  const fits = Math.max(bitmap.width, bitmap.height) <= maxPixels;
  bitmap.close();
  return fits ? bytesToBase64(new Uint8Array(await file.arrayBuffer())) : undefined;
}
