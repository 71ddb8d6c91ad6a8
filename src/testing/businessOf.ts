import type { Service } from '@ledgora/local-service';

/** The first business of a sample person, with its books to write into. */
export function businessOf({ world }: Service, who = 'owner') {
  const person = world.person(`${who}@harbor.example`);
  const [business] = person ? world.bank.businessesOf(person) : [];
  if (!business) throw new Error(`${who} has no business`);
  return business;
}
