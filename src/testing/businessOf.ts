import type { Service } from '@ledgora/local-service';

/** The business of this name, with its books to write into. */
export function businessOf({ world }: Service, name = 'Harbor Coffee') {
  const businesses = world.people.flatMap((person) => world.bank.businessesOf(person));
  const business = businesses.find((one) => one.name === name);
  if (!business) throw new Error(`There is no business ${name}`);
  return business;
}
