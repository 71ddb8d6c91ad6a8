import { backButton } from '../back-button/simulatedBackButton';
import { acceptsPress, debouncePresses } from '../debounce/debouncePresses';
import { locales } from '../locale/locale';
import type { DateDialogOptions } from './dateDialog';
import { dateDialogs } from './simulatedDateDialog';

const style = `
.device-date { box-sizing: border-box; width: min(328px, calc(100% - 32px)); padding: 0; border: 0;
  border-radius: 28px; background: #f3f3f7; color: #1b1b1f; font: 14px/20px Inter, sans-serif;
  box-shadow: 0 8px 28px rgb(0 0 0 / 0.25); overflow: hidden; }
.device-date::backdrop { background: rgb(0 0 0 / 0.4); }
.device-date h2 { margin: 0; padding: 20px 24px; background: #34518f; color: #fff; font-size: 28px;
  line-height: 34px; font-weight: 500; }
.device-date button { border: 0; background: none; color: inherit; font: inherit; cursor: pointer; }
.device-date nav { display: flex; align-items: center; justify-content: space-between; padding: 8px 12px 0; }
.device-date nav button { width: 40px; height: 40px; font-size: 20px; border-radius: 20px; }
.device-date table { width: calc(100% - 24px); margin: 0 12px; border-collapse: collapse; text-align: center; }
.device-date th { height: 32px; color: #45464f; font-weight: 400; }
.device-date td { padding: 0; }
.device-date td button { width: 40px; height: 40px; border-radius: 20px; }
.device-date button:hover:enabled { background: rgb(52 81 143 / 0.08); }
.device-date button:disabled { opacity: 0.35; cursor: default; }
.device-date td button[aria-pressed="true"] { background: #34518f; color: #fff; }
.device-date label { display: flex; justify-content: center; padding: 32px 24px; }
.device-date input { padding: 12px 16px; border: 2px solid #34518f; border-radius: 8px; background: #fff;
  font: 500 32px/40px Inter, sans-serif; }
.device-date footer { display: flex; justify-content: flex-end; gap: 8px; padding: 8px 16px 16px; }
.device-date footer button { padding: 10px 12px; border-radius: 20px; font-weight: 600; }`;

type Attributes = Partial<Record<'ariaLabel' | 'textContent' | 'type' | 'className', string>>;
const make = <Name extends keyof HTMLElementTagNameMap>(
  name: Name,
  attributes: Attributes = {},
  ...children: Node[]
) => {
  const element = Object.assign(document.createElement(name), attributes);
  element.append(...children);
  return element;
};

/** The system's own label, in the phone's language. */
const cancelLabels: Record<string, string> = {
  cs: 'Zrušit',
  da: 'Annuller',
  de: 'Abbrechen',
  es: 'Cancelar',
  fi: 'Peruuta',
  fr: 'Annuler',
  it: 'Annulla',
  ja: 'キャンセル',
  ko: '취소',
  nb: 'Avbryt',
  nl: 'Annuleren',
  pl: 'Anuluj',
  pt: 'Cancelar',
  sv: 'Avbryt',
  th: 'ยกเลิก',
  tr: 'İptal',
  zh: '取消',
};

const dayOf = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());
const daysLater = (date: Date, days: number) => {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
};

/** Shows the open dialog as Android draws it: a month of days, or the fields for hour and minute. */
export function drawDateDialogs() {
  document.head.append(make('style', { textContent: style }));
  let dialog: HTMLDialogElement | undefined;
  let releaseBackButton = () => {};
  dateDialogs.shown.subscribe((options) => {
    dialog?.remove();
    releaseBackButton();
    debouncePresses();
    if (!options) return;

    const { body, read } = options.mode === 'date' ? calendar(options) : clock(options);
    const [language = ''] = locales.get()[0]?.split('-') ?? [];
    const cancel = make('button', { textContent: cancelLabels[language] ?? 'Cancel' });
    cancel.style.color = options.negativeButton.textColor;
    cancel.onclick = dateDialogs.cancel;
    const confirm = make('button', { textContent: options.positiveButton.label });
    confirm.style.color = options.positiveButton.textColor;
    confirm.onclick = () => dateDialogs.choose(read());

    dialog = make(
      'dialog',
      { className: 'device-date' },
      body,
      make('footer', {}, cancel, confirm),
    );
    dialog.setAttribute('aria-label', options.mode === 'date' ? 'Date' : 'Time');
    dialog.addEventListener('cancel', (event) => {
      event.preventDefault();
      dateDialogs.cancel();
    });
    dialog.onclick = ({ target }) => {
      if (target === dialog) dateDialogs.cancel();
    };
    // Captures presses before the dialog's buttons and its backdrop handle them.
    const blockEarlyPress = (event: Event) => acceptsPress() || event.stopImmediatePropagation();
    dialog.addEventListener('click', blockEarlyPress, { capture: true });
    releaseBackButton = backButton.onPress(() => {
      dateDialogs.cancel();
      return true;
    });
    document.body.append(dialog);
    dialog.showModal();
    body.querySelector<HTMLElement>('[aria-pressed="true"], input')?.focus();
  });
}

function calendar({ value, minimumDate, maximumDate }: DateDialogOptions) {
  const format = (options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat([...locales.get()], options);
  const short = format({ weekday: 'short', month: 'short', day: 'numeric' });
  const whole = format({ dateStyle: 'full' });
  const month = format({ month: 'long', year: 'numeric' });
  const weekday = format({ weekday: 'narrow' });

  const limited = (date: Date) => {
    if (minimumDate && date < dayOf(minimumDate)) return dayOf(minimumDate);
    return maximumDate && date > maximumDate ? dayOf(maximumDate) : date;
  };
  let chosen = limited(dayOf(value));
  const body = make('div');

  const show = (first: Date, focused?: Date) => {
    const step = (months: number, ariaLabel: string, textContent: string) => {
      const button = make('button', { ariaLabel, textContent });
      button.onclick = () => show(new Date(first.getFullYear(), first.getMonth() + months, 1));
      return button;
    };
    const table = make('table');
    const start = daysLater(first, -first.getDay());
    const names = table.createTHead().insertRow();
    for (let day = 0; day < 7; day++)
      names.append(make('th', { textContent: weekday.format(daysLater(start, day)) }));
    for (let week = 0; week < 6; week++) {
      const row = table.insertRow();
      for (let day = 0; day < 7; day++) {
        const date = daysLater(start, week * 7 + day);
        const cell = row.insertCell();
        if (date.getMonth() !== first.getMonth()) continue;
        const button = make('button', {
          textContent: String(date.getDate()),
          ariaLabel: whole.format(date),
        });
        button.ariaPressed = String(date.getTime() === chosen.getTime());
        button.disabled = limited(date) !== date;
        button.onclick = () => {
          chosen = date;
          show(first, date);
        };
        button.onkeydown = (event) => {
          const days = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -7, ArrowDown: 7 }[event.key];
          if (!days) return;
          event.preventDefault();
          const next = limited(daysLater(date, days));
          show(new Date(next.getFullYear(), next.getMonth(), 1), next);
        };
        cell.append(button);
        if (date.getTime() === focused?.getTime()) queueMicrotask(() => button.focus());
      }
    }
    body.replaceChildren(
      make('h2', { textContent: short.format(chosen) }),
      make(
        'nav',
        {},
        step(-1, 'Previous month', '‹'),
        make('strong', { textContent: month.format(first) }),
        step(1, 'Next month', '›'),
      ),
      table,
    );
  };
  show(new Date(chosen.getFullYear(), chosen.getMonth(), 1));
  return {
    body,
    /** Returns the chosen day, with the time of day that the dialog was opened with. */
    read() {
      const date = new Date(value);
      date.setFullYear(chosen.getFullYear(), chosen.getMonth(), chosen.getDate());
      return date;
    },
  };
}

function clock({ value }: DateDialogOptions) {
  const two = (number: number) => String(number).padStart(2, '0');
  const input = make('input', { type: 'time', ariaLabel: 'Time' });
  input.value = `${two(value.getHours())}:${two(value.getMinutes())}`;
  return {
    body: make('div', {}, make('label', {}, input)),
    read() {
      const [hours = value.getHours(), minutes = 0] = input.value.split(':').map(Number);
      const date = new Date(value);
      if (input.value) date.setHours(hours, minutes);
      return date;
    },
  };
}
