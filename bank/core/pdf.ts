/*
 * Turns papers into a single PDF and wraps it in an answer that downloads as a file. `layOut`
 * makes one block of each paper, a title, its facts and a table, and `pdf` sets up the fonts and
 * renders the blocks together.
 */
import { fileURLToPath } from 'node:url';
import pdfmake from 'pdfmake';
import type { Content } from 'pdfmake';
import { Answer } from '../bank.ts';
import { written } from './paper.ts';
import type { Paper } from './paper.ts';

const font = (style: string) =>
  fileURLToPath(import.meta.resolve(`pdfmake/fonts/Roboto/Roboto-${style}.ttf`));

/** A PDF file with the papers, each from a new page. */
export async function pdf(
  papers: readonly Paper[],
  name: string,
  pageOrientation?: 'landscape',
): Promise<Answer> {
  pdfmake.setFonts({ Roboto: { normal: font('Regular'), bold: font('Medium') } });
  pdfmake.setUrlAccessPolicy(() => false);
  // The font files must pass this test themselves, so a font whose path lacks "Roboto" would need
  // a change here too.
  pdfmake.setLocalAccessPolicy((path) => path.includes('Roboto'));
  const file = await pdfmake
    .createPdf({
      content: papers.map(layOut),
      footer: (page, count) => ({
        text: `Страница ${page} из ${count}`,
        alignment: 'right',
        fontSize: 8,
        margin: [48, 16, 48, 0],
      }),
      pageOrientation,
      defaultStyle: { font: 'Roboto', fontSize: 10 },
      pageMargins: 48,
    })
    .getBuffer();
  return new Answer(200, file, {
    'Content-Type': 'application/pdf',
    'Content-Disposition': `attachment; filename="${name}"`,
  });
}

function layOut({ title, facts, head, rows }: Paper, index: number): Content {
  const body = rows.map((cells) =>
    cells.map((cell): Content =>
      head && typeof cell === 'number'
        ? { text: written(cell), alignment: 'right', noWrap: true }
        : written(cell),
    ),
  );
  // Without a head the table has two columns, 170 points and the remainder, so each row needs
  // exactly two cells. With a head, the header row repeats on every page that the table reaches.
  const table = head
    ? { headerRows: 1, dontBreakRows: true, body: [head.map((text) => ({ text, bold: true })), ...body] }
    : { widths: [170, '*'], body };
  return {
    pageBreak: index ? 'before' : undefined,
    stack: [
      { text: title, fontSize: 16, bold: true, margin: [0, 0, 0, 8] },
      ...facts,
      { table, fontSize: head ? 8 : 10, margin: [0, 8, 0, 0] },
    ],
  };
}
