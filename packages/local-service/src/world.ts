import { type Controls, usualControls } from './controls';
import { Sessions } from './identity/sessions';
import { type Person, samplePeople } from './people';
import { PushMessages } from './pushMessages';

/** What all hosts share: who exists, who is signed in, which phones can be reached. */
export class World {
  readonly people: Person[] = samplePeople();
  readonly sessions = new Sessions();
  readonly push = new PushMessages();
  readonly #controls = new Map<Person, Controls>();

  person(email: string): Person | undefined {
    return this.people.find((person) => person.email === email.trim().toLowerCase());
  }

  controls(person: Person): Controls {
    let controls = this.#controls.get(person);
    if (!controls) this.#controls.set(person, (controls = usualControls()));
    return controls;
  }

  /** Everybody's switches as they were at the start. */
  resetControls() {
    this.#controls.clear();
  }
}
