import { createHmac, randomBytes } from 'node:crypto';
import type { BankBusiness } from './BankBusiness';

const host = 'https://banking.ledgora.localhost';
const secret = randomBytes(24);
const signatureOf = (path: string) =>
  createHmac('sha256', secret).update(path).digest('base64url').slice(0, 22);

const folders = new WeakMap<BankBusiness, string>();
/**
 * The folder of a business's documents. Two people with the same sample business have different
 * ones.
 */
export function folderOf(business: BankBusiness): string {
  const folder = folders.get(business) ?? randomBytes(9).toString('base64url');
  folders.set(business, folder);
  return folder;
}

/**
 * The address of a document that is opened without a token: in a web view, as a picture or as a
 * download. It contains a permission of its own, so that other documents' addresses can't be
 * guessed.
 */
export function addressOf(business: BankBusiness, document: string): string {
  const path = `${folderOf(business)}/${document}`;
  return `${host}/documents/${path}?key=${signatureOf(path)}`;
}

export const mayOpen = (path: string, key: string | undefined) => key === signatureOf(path);

const escaped = (text: string) => text.replace(/[\\()]/g, '\\$&').replace(/[^\x20-\x7e]/g, '-');

/** A letter of one page, the first line as its title. */
export function createPdf([title = '', ...lines]: string[]): Uint8Array<ArrayBuffer> {
  const page = [
    `BT /F2 18 Tf 72 700 Td (${escaped(title)}) Tj`,
    '/F1 11 Tf 0 -36 Td 17 TL',
    ...lines.map((line) => `(${escaped(line)}) Tj T*`),
    'ET',
  ].join('\n');
  const font = (name: string) => `<< /Type /Font /Subtype /Type1 /BaseFont /${name} >>`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 612 792] /Contents 4 0 R /Resources << /Font << /F1 5 0 R /F2 6 0 R >> >> >>',
    `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    font('Helvetica'),
    font('Helvetica-Bold'),
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  return new TextEncoder().encode(
    `${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`,
  );
}
