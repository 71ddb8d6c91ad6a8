import { monotonicClock } from '../clock/monotonicClock';
import { uuid } from '../crypto/random';
import { type PhonePageNote, readPhoneMessage } from './phonePageScript';

/** In milliseconds. How long a new page may take to run its script. */
const scriptDelay = 1000;

/** Tells the messages of a page from those of the frames inside it, by a secret word for each document. */
export class PageWords {
  #present = uuid();
  /** The words of documents that haven't reported their start yet, and may never do so. */
  #silent: string[] = [];
  /** Messages without a word: from a frame, or from a page whose script hasn't run yet. */
  #early: { text: string; origin: string; time: number }[] = [];

  /** The next document's word replaces the present one once that document has reported its start. */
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

  /** A document has reported its start. Returns the messages that it sent before its script ran. */
  start(data: string, origin: string): string[] {
    const newWord = this.#newWordOf(data);
    // After a quick reload, the document may still have the previous word.
    if (newWord) this.#present = newWord;
    this.#silent = [];
    if (newWord === this.next) this.#change();
    const early = this.#recent().filter((one) => one.origin === origin);
    this.#early = [];
    return early.map(({ text }) => text);
  }

  /** A new document has replaced the page, but may never report its start. */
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
