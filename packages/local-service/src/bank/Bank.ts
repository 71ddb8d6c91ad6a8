import type { Controls } from '../controls';
import type { Person } from '../people';
import type { PushMessages } from '../pushMessages';
import { toBusiness } from './answers/business';
import type { Mutation, Query } from './api.generated';
import type { BankBusiness } from './BankBusiness';
import { sampleBooks } from './books';
import { CardSecrets } from './CardSecrets';
import type { Tell } from './days';
import { Files } from './files';
import { Phones } from './Phones';
import { cardRules } from './rules/cards';
import { checkDepositRules } from './rules/checkDeposits';
import type { creditRules } from './rules/credit';
import { externalAccountRules } from './rules/externalAccounts';
import { recipientRules } from './rules/recipients';
import { settingsRules } from './rules/settings';
import { transferRules } from './rules/transfers';

/** Each change that the schema knows has its rule here; lending and sign-ups have addresses of their own. */
type BankFields = Pick<Query, 'business'> &
  Required<Omit<Mutation, keyof ReturnType<typeof creditRules> | 'storeCreate'>>;

/** All that the bank remembers, for as long as the service runs. */
export class Bank {
  readonly #businesses = new Map<Person, BankBusiness[]>();
  readonly files = new Files();
  readonly cardSecrets = new CardSecrets();
  readonly phones: Phones;

  constructor(push: PushMessages) {
    this.phones = new Phones(push);
  }

  /** Each person, and each copy of one, gets books of their own at the first request. */
  businessesOf(person: Person): BankBusiness[] {
    const known = this.#businesses.get(person);
    if (known) return known;
    const businesses = (sampleBooks[person.copyOf ?? person.email] ?? []).map((write) => write());
    this.#businesses.set(person, businesses);
    return businesses;
  }

  /** For requests without a login: finds a business, and the person whom it belongs to. */
  findOwner(isMeant: (business: BankBusiness) => boolean) {
    for (const [person, businesses] of this.#businesses) {
      const business = businesses.find(isMeant);
      if (business) return { person, business };
    }
    return undefined;
  }

  /** A business by its public name, if the person may open it. */
  find = (person: Person, publicUuid: string | undefined) =>
    this.businessesOf(person).find((business) => business.publicUuid === publicUuid);

  /**
   * Notifies a person about their business, unless they have switched off that kind of
   * notification.
   */
  tell =
    (person: Person, { connections, notifications, publicUuid }: BankBusiness): Tell =>
    (type, text, about) => {
      const store = connections.find((connection) => connection.type === 'shop');
      if (!notifications.get(type) || !store?.domain) return;
      const data = { type, shopDomain: store.domain, businessId: publicUuid, ...about };
      this.phones.notify(person, { ...text, data });
    };

  /** What can be asked of and done with one business. */
  fieldsOf(business: BankBusiness, person: Person, controls: Controls): BankFields {
    return {
      business: () => toBusiness(business, person, controls),
      ...transferRules(business),
      ...checkDepositRules(business, this.files),
      ...cardRules(business, this.cardSecrets),
      ...recipientRules(business),
      ...externalAccountRules(business),
      ...settingsRules(business),
      ...this.phones.rules(person, controls),
    };
  }
}
