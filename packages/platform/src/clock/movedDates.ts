const fields = [
  'FullYear',
  'Month',
  'Date',
  'Hours',
  'Minutes',
  'Seconds',
  'Milliseconds',
] as const;
const texts = ['toLocaleString', 'toLocaleDateString', 'toLocaleTimeString'] as const;
/** A date and time without a time zone, which means the phone's. */
const localText = /^\d{4}-\d\d-\d\dT[\d:.]+$/;

/**
 * Moves all dates of this process to another time zone or another time. Only `toString` still shows
 * the browser's zone. Returns a function that undoes it.
 */
export function moveDates({ zone, ahead }: { zone?: string; ahead: number }): () => void {
  const PlainDate = Date;
  const PlainFormat = Intl.DateTimeFormat;
  const { now } = PlainDate;
  const prototype: Record<string, any> = PlainDate.prototype;
  const methods: Record<string, (this: Date, ...values: any[]) => unknown> = {};
  const Formats: Record<string, unknown> = Intl as any;

  let toMoment = (local: number) => local;
  if (zone) {
    const zoned = new PlainFormat('en-US', { timeZone: zone, timeZoneName: 'longOffset' });
    const offset = (time: number) => (Number.isNaN(time) ? 0 : offsetIn(zoned.format(time)));
    const local = (date: Date) => new PlainDate(+date + offset(+date));
    toMoment = (time) => time - offset(time - offset(time));

    for (const field of fields) {
      methods[`get${field}`] = function () {
        return local(this)[`getUTC${field}`]();
      };
      methods[`set${field}`] = function (...values) {
        const moved = local(this);
        (moved[`setUTC${field}`] as (...values: number[]) => number)(...values);
        return this.setTime(toMoment(+moved));
      };
    }
    methods.getDay = function () {
      return local(this).getUTCDay();
    };
    methods.getTimezoneOffset = function () {
      return -offset(+this) / 60_000;
    };
    for (const name of texts) {
      const plain = prototype[name];
      methods[name] = function (locale, options) {
        return plain.call(this, locale, { ...options, timeZone: options?.timeZone ?? zone });
      };
    }
    const withZone = ([locale, options]: ConstructorParameters<typeof PlainFormat>) =>
      [locale, { ...options, timeZone: options?.timeZone ?? zone }] as const;
    Formats.DateTimeFormat = new Proxy(PlainFormat, {
      construct: (Plain, values: any) => new Plain(...withZone(values)),
      apply: (plain, _this, values: any) => plain(...withZone(values)),
    });
  }

  const plainMethods = Object.fromEntries(
    Object.keys(methods).map((name) => [name, prototype[name]]),
  );
  Object.assign(prototype, methods);
  PlainDate.now = () => now() + ahead;
  const Moved = new Proxy(PlainDate, {
    construct(Plain, values: any[], target) {
      const [first] = values;
      if (values.length === 0) values = [Plain.now()];
      else if (values.length > 1) values = [toMoment(Plain.UTC(...(values as [number])))];
      else if (zone && typeof first === 'string' && localText.test(first))
        values = [toMoment(Plain.parse(`${first}Z`))];
      return Reflect.construct(Plain, values, target);
    },
  });
  globalThis.Date = Moved;

  return () => {
    Object.assign(prototype, plainMethods);
    PlainDate.now = now;
    Formats.DateTimeFormat = PlainFormat;
    // A test that has mocked `Date` since then restores it itself.
    if (globalThis.Date === Moved) globalThis.Date = PlainDate;
  };
}

/** Milliseconds by which clocks are ahead of UTC, from a text that ends in "GMT-03:30" or "GMT". */
function offsetIn(text: string): number {
  const [, sign, hours = 0, minutes = 0, seconds = 0] =
    /GMT(?:([+-])(\d+):(\d+)(?::(\d+))?)?$/.exec(text) ?? [];
  const ahead = (Number(hours) * 60 + Number(minutes)) * 60 + Number(seconds);
  return sign === '-' ? -ahead * 1000 : ahead * 1000;
}
