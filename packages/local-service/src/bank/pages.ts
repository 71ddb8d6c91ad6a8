/*
 * Serves the bank's documents as web pages, PDFs, drawings and stored files, each under a folder
 * that belongs to one business. A middleware runs before the document routes: it finds the owner
 * of the folder, checks the key in the query, applies a fault if one is set, and hands the
 * business on in the context. The handlers look only inside that business, so an id from elsewhere
 * isn't found. Whatever they can't find is answered with a 404.
 */
import { Hono } from 'hono';
import { html } from 'hono/html';
import { applyFileFault } from '../applyFileFault';
import type { FileKind } from '../faults';
import { facts, longDate, usd, webPage } from '../webPage';
import type { World } from '../world';
import { ROUTING_NUMBER } from './answers/accounts';
import type { BankBusiness } from './BankBusiness';
import { createPdf, folderOf, mayOpen } from './documents';

const page = (title: string, rows: [string, unknown][]) =>
  webPage(title, html`<h1>${title}</h1>${facts(rows)}`);

/** A paper check, as it lies before the camera. */
const drawCheck = (side: string, payer: string, payee: string, date: Date, cents: number) => {
  // The html tag escapes what is put into it, so a name with "&" or "<" can't break the drawing.
  const text = (x: number, y: number, size: number, words: string, more = '') =>
    html`<text x="${x}" y="${y}" font-size="${size}" ${more}>${words}</text>`;
  // The lowercase h draws to the right by a width, not to a coordinate: line(110, 154, 440) ends
  // at x = 550.
  const line = (x: number, y: number, width: number) =>
    html`<path d="M${x} ${y}h${width}" stroke="#8aa39a" />`;
  const front = html`
    ${text(40, 58, 22, payer)} ${text(580, 58, 18, longDate(date))}
    ${text(40, 150, 15, 'Pay to')} ${line(110, 154, 440)} ${text(120, 146, 22, payee)}
    <rect x="580" y="122" width="180" height="38" fill="#fff" stroke="#8aa39a" />
    ${text(594, 149, 22, usd(cents))} ${line(40, 210, 720)}
    ${line(500, 290, 260)} ${text(520, 280, 26, payer.split(' ')[0] ?? '')}
    ${text(60, 336, 20, `${ROUTING_NUMBER}   4410 7782 91   1042`)}`;
  const back = html`${line(40, 80, 320)} ${text(48, 70, 26, payee)}
    ${line(40, 120, 320)} ${text(40, 150, 13, 'For mobile deposit only')}`;
  // Any side but "front" gives the back, so an unknown side is no error. The view box and the size
  // agree, so one unit is one pixel.
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 360" width="800" height="360" font-family="Georgia, serif" fill="#24352f">
    <rect width="800" height="360" fill="#e9f2ec" /><path d="M0 90Q400 10 800 90T800 360H0z" fill="#dfeae3" />
    ${side === 'front' ? front : back}
  </svg>`;
};

/** Which control makes a document of this folder fail. */
const kinds: Record<string, FileKind> = {
  receipts: 'receipt',
  files: 'image',
  checks: 'image',
  letters: 'pdf',
  agreements: 'pdf',
};

/** What the bank shows outside the app's own screens: receipts, letters, deliveries and pictures. */
export function createDocuments(world: World) {
  const { bank } = world;
  const pdf = (lines: string[]) =>
    new Response(createPdf(lines), { headers: { 'content-type': 'application/pdf' } });

  return (
    new Hono<{ Variables: { business: BankBusiness } }>()
      .use('/:folder/:kind/*', async (c, next) => {
        // The order matters: owner and key come first, so that a wrong address gets its 404
        // without reaching the faults, and no handler runs without a business.
        const { folder, kind } = c.req.param();
        const found = bank.findOwner((business) => folderOf(business) === folder);
        // The key is checked against the path behind "/documents/", that is "folder/kind/id", so
        // it doesn't matter under which prefix these routes are mounted.
        const path = c.req.path.replace(/^.*?\/documents\//, '');
        if (!found || !mayOpen(path, c.req.query('key'))) return c.notFound();
        // A kind without an entry in the table, such as "tracking", skips the faults. A failure
        // ends the request here; otherwise the handler goes on.
        const failure = kinds[kind] && (await applyFileFault(c, world, found.person, kinds[kind]));
        if (failure) return failure;
        // Has to be set before next(), since the handlers read it without a check.
        c.set('business', found.business);
        await next();
      })
      .get('/:folder/receipts/:id', (c) => {
        const business = c.get('business');
        const entry = business.ledger.entry(c.req.param('id'));
        if (!entry) return c.notFound();
        // The amount is shown without its sign, which decides the direction instead: -4200 cents
        // reads as 42 dollars to the entry's title, from the business; 4200 reads the other way
        // round.
        return c.html(
          page('Receipt', [
            ['Amount', usd(Math.abs(entry.cents))],
            [entry.cents < 0 ? 'To' : 'From', entry.title],
            [entry.cents < 0 ? 'From' : 'To', business.name],
            ['Date', longDate(entry.date)],
            ['Reference', entry.gid.split('/').at(-1)],
          ]),
        );
      })
      .get('/:folder/files/:id', (c) => {
        const file = bank.files.find(c.req.param('id'), c.get('business'));
        // A file can be known before its bytes are there; until then it counts as not found.
        return file?.bytes ? c.body(file.bytes, 200, { 'content-type': file.type }) : c.notFound();
      })
      .get('/:folder/checks/:id/:side', (c) => {
        const business = c.get('business');
        const entry = business.ledger.entry(c.req.param('id'));
        if (!entry) return c.notFound();
        const { title, date, cents } = entry;
        // The entry's title stands as the payer and the business as the payee, since the check was
        // deposited by the business.
        const check = drawCheck(c.req.param('side'), title, business.name, date, cents);
        return c.body(String(check), 200, { 'content-type': 'image/svg+xml' });
      })
      .get('/:folder/tracking/:id', (c) => {
        const card = c.get('business').cards.find(({ id }) => id === c.req.param('id'));
        // A card without a delivery has nothing to track, even if its id is right.
        if (!card?.delivery) return c.notFound();
        const { carrier, expected, status, address } = card.delivery;
        return c.html(
          page('Your delivery', [
            ['Status', status],
            ['Carrier', carrier?.toUpperCase()],
            ['Expected', longDate(expected)],
            ['To', `${address.city}, ${address.province}`],
          ]),
        );
      })
      .get('/:folder/letters/:id', (c) => {
        // The letter is written anew at each opening: its date is that of the request, and name
        // and address are those the business has now.
        const { address, ledger, name } = c.get('business');
        const account = ledger.account(c.req.param('id'));
        if (!account) return c.notFound();
        return pdf([
          'Account verification letter',
          longDate(new Date()),
          '',
          `This letter confirms that ${name} holds a Ledgora account in good standing.`,
          '',
          `Account number: ${account.number}`,
          `Routing number: ${ROUTING_NUMBER}`,
          `Address: ${address.address1}, ${address.city}, ${address.province} ${address.zip}`,
        ]);
      })
      // Its id is a global one, with slashes.
      .get('/:folder/agreements/:id{.+}', (c) => {
        const { credit } = c.get('business');
        // A business has at most one line of credit, so the id is compared, not searched. Without
        // a price there are no rates to print, hence no agreement.
        if (!credit?.price || credit.id !== c.req.param('id')) return c.notFound();
        const { acceptedAt, limitCents, price } = credit;
        // Rates are kept as fractions: "0.02" is printed as 2%. An offer that isn't accepted yet
        // can be read too, and says so in place of the date.
        return pdf([
          'Fundara Line agreement',
          acceptedAt ? `Accepted on ${longDate(acceptedAt)}` : 'To be accepted',
          '',
          `Credit limit: ${usd(limitCents)}`,
          `Monthly rate: ${Number(price.monthlyRate) * 100}%`,
          `Share of daily sales: ${Number(price.remittanceRate) * 100}%`,
        ]);
      })
      .all('*', (c) => c.html(webPage('Not found', html`<h1>No such document</h1>`), 404))
  );
}
