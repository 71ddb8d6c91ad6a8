import { randomUUID } from 'node:crypto';
import { Bank } from './bank/Bank';
import { tieToBooks } from './bank/switches';
import { type Controls, usualControls } from './controls';
import { Clients } from './identity/clients';
import { Devices } from './identity/devices';
import { Sessions } from './identity/sessions';
import { type Person, type Store, samplePeople, shopDomain } from './people';
import { PushMessages } from './pushMessages';

/** What all hosts share: who exists, who is signed in, which phones can be reached. */
export class World {
  readonly people: Person[] = samplePeople();
  readonly sessions = new Sessions();
  readonly clients = new Clients();
  readonly devices = new Devices();
  readonly push = new PushMessages();
  readonly bank = new Bank(this.push);
  /** New stores by their domain: how often they still say that they aren't ready. */
  readonly storesInSetup = new Map<string, number | 'failed'>();
  /** The oldest app that the banking service still serves. */
  minimumVersion = '1.0.0';
  readonly #controls = new Map<Person, Controls>();

  /** "owner+mia@harbor.example" is a separate copy of the owner. */
  person(address: string): Person | undefined {
    const email = address.trim().toLowerCase();
    const known = this.people.find((person) => person.email === email);
    const original = this.people.find(
      (person) => person.email === email.replace(/\+[\w-]+(?=@)/, ''),
    );
    if (known || !original) return known;
    const copy = {
      ...structuredClone(original),
      email,
      copyOf: original.email,
      sub: randomUUID(),
    };
    this.people.push(copy);
    return copy;
  }

  controls(person: Person): Controls {
    let controls = this.#controls.get(person);
    if (!controls) {
      controls = tieToBooks(usualControls(), this.bank, person);
      this.#controls.set(person, controls);
    }
    return controls;
  }

  /** Resets everybody's controls. */
  resetControls() {
    for (const controls of this.#controls.values()) Object.assign(controls, usualControls());
    this.minimumVersion = '1.0.0';
  }

  /** The person's store at a host. */
  store({ organizations = [], orphans }: Person, host: string): Store | undefined {
    const stores = [
      ...organizations.flatMap((organization) => organization.stores ?? []),
      ...orphans,
    ];
    return stores.find((store) => shopDomain(store) === host.replace(/:\d+$/, ''));
  }
}
