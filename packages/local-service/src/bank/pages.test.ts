/*
 * Checks the bank's document links end to end, against a running service. GraphQL answers are
 * searched for document addresses, which are then opened by plain requests that carry nothing but
 * the address. The first test walks through five kinds of document and tries one wrong key. The
 * second gives two people one shared service, sets faults for one of them, and checks that the
 * other notices nothing.
 */
import { createService } from '../service';
import { COFFEE, signIn } from './testing';

const PRINTS = '2b90d6f3-e471-4c0e-9d35-af8816c7520e';

const queries = {
  receipt: `{ business { transactionFeedV3(first: 100) { edges { node {
    id regulatoryReceiptUrl metadata { ... on CheckDepositMetadata {
      checkDeposit { frontImage { originalUrl } backImage { originalUrl } } } } } } } } }`,
  letter: `mutation { downloadAccountVerificationLetter(input: { bankAccountId: "7242025", date: "2026-12-01" }) { fileUrl } }`,
  delivery: `{ business { userCardHolder { bankingCards { deliveryDetails { trackingUrl } } } } }`,
  agreement: '{ toravelAccount { agreementDetails { pdfUrl } } }',
};

/**
 * Searching the serialized answer spares each query its own path to the address. A match ends at
 * the closing quote, so the key in the query string stays in it; no match gives an empty list.
 */
const addressesIn = (answer: unknown) =>
  JSON.stringify(answer).match(/https:\/\/banking[^"]+\/documents\/[^"]+/g) ?? [];

function setUp(email?: string, service = createService()) {
  const person = signIn(email, service);
  const open = (address: string) => service.fetch(new Request(address.replace('https:', 'http:')));
  const agreement = async () => {
    const headers = { 'x-business-uuid': COFFEE };
    const answer = await person.send(
      'banking',
      '/drovanne/graphql',
      { query: queries.agreement },
      headers,
    );
    return addressesIn(await answer.json())[0] ?? '';
  };
  return { ...person, open, agreement };
}

test('every document opens by its address alone, and by no other', async () => {
  const { agreement, ask, open } = setUp();
  const addresses = [
    ...addressesIn(await ask(queries.receipt)),
    ...addressesIn(await ask(queries.letter)),
    ...addressesIn(await ask(queries.delivery, undefined, PRINTS)),
    await agreement(),
  ];
  const kinds = new Set<string>();
  for (const address of addresses) {
    const { headers, status } = await open(address);
    expect([address, status]).toEqual([address, 200]);
    kinds.add(`${address.split('/')[5]} ${headers.get('content-type')?.split(';')[0]}`);
  }
  expect([...kinds].sort()).toEqual([
    'agreements application/pdf',
    'checks image/svg+xml',
    'letters application/pdf',
    'receipts text/html',
    'tracking text/html',
  ]);
  expect((await open(addresses[0]?.replace(/key=.*/, 'key=guessed') ?? '')).status).toBe(404);
});

test('a file fails only for its owner, and as often as set', async () => {
  const service = createService();
  const mia = setUp('owner+mia@harbor.example', service);
  const ben = setUp('owner+ben@harbor.example', service);
  // Both addresses are fetched before any fault is set, so only the opening of files is tested
  // below.
  const [hers, his] = [await mia.agreement(), await ben.agreement()];
  expect(mia.change({ files: { pdf: [404, 'cut'], upload: [500] } })).toBeUndefined();

  expect((await ben.open(his)).status).toBe(200);
  // The faults are used up in order: the first opening gets 404, the second breaks off, the third
  // succeeds.
  expect((await mia.open(hers)).status).toBe(404);
  await expect(mia.open(hers)).rejects.toThrow();
  expect((await mia.open(hers)).status).toBe(200);

  const photo = new Uint8Array([1, 2, 3]);
  expect(await mia.upload(photo)).toMatchObject({ status: 500, id: '' });
  expect((await mia.upload(photo)).status).toBe(204);
  // A status that isn't allowed comes back as a message naming the setting; a valid change gave
  // undefined above.
  expect(mia.change({ files: { pdf: [402 as 404] } })).toMatch('files');
});
