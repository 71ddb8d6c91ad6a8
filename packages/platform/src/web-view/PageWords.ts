import { monotonicClock } from '../clock/monotonicClock';
import { uuid } from '../crypto/random';
import { type PhonePageNote, readPhoneMessage } from './phonePageScript';

/** Milliseconds in which a new page gets its script. */
const scriptDelay = 1000;

/** Whose a message is: each document gets a secret word, by which it is told from its frames. */
export class PageWords {
  #present = uuid();
  /** Those of documents that haven't told yet that they are there, and may never do so. */
  #silent: string[] = [];
  /** Said without a word: by a frame, or by a page before its script was there. */
  #early: { text: string; origin: string; time: number }[] = [];

  /** The next document's word counts once it has told that it is there. */
  constructor(
    private next: string,
    private readonly setNext: (word: string) => void,
  ) {}

  read(data: string, origin: string): { said: string | PhonePageNote; isFromPage: boolean } {
    const newWord = this.#newWordOf(data);
    const said = readPhoneMessage(newWord ?? this.#present, data);
    if (said !== undefined) return { said, isFromPage: newWord === undefined };
    this.#early = [...this.#recent(), { text: data, origin, time: monotonicClock.now() }];
    return { said: data, isFromPage: false };
  }

  /** The document that says so is there. Gives what it had said before its script was. */
  start(data: string, origin: string): string[] {
    const newWord = this.#newWordOf(data);
    // A quick reload may still have come with the last word.
    if (newWord) this.#present = newWord;
    this.#silent = [];
    if (newWord === this.next) this.#change();
    const early = this.#recent().filter((one) => one.origin === origin);
    this.#early = [];
    return early.map(({ text }) => text);
  }

  /** A document is there that may never say so. */
  expectSilence() {
    this.#silent.push(this.next);
    this.#change();
  }

  #change() {
    this.next = uuid();
    this.setNext(this.next);
  }
  #newWordOf = (data: string) => [this.next, ...this.#silent].find((word) => data.startsWith(word));
  #recent = () => this.#early.filter(({ time }) => time > monotonicClock.now() - scriptDelay);
}
