import { fileURLToPath } from 'node:url';
import pdfmake from 'pdfmake';
import type { Content } from 'pdfmake';
import { Answer } from '../bank.ts';

const font = (style: string) =>
  fileURLToPath(import.meta.resolve(`pdfmake/fonts/Roboto/Roboto-${style}.ttf`));

/** A PDF file with the content. */
export async function pdf(content: Content[], name: string, pageOrientation?: 'landscape'): Promise<Answer> {
  pdfmake.setFonts({ Roboto: { normal: font('Regular'), bold: font('Medium') } });
  pdfmake.setUrlAccessPolicy(() => false);
  pdfmake.setLocalAccessPolicy((path) => path.includes('Roboto'));
  const file = await pdfmake
    .createPdf({ content, pageOrientation, defaultStyle: { font: 'Roboto', fontSize: 10 }, pageMargins: 48 })
    .getBuffer();
  return new Answer(200, file, {
    'Content-Type': 'application/pdf',
    'Content-Disposition': `attachment; filename="${name}"`,
  });
}
