let pinned: Date | null = null;

/** The instant at which this phone's clock shows what a clock in UTC shows at the given one. */
const resetDateToUTC = (date: Date) =>
  new Date(date.getTime() + date.getTimezoneOffset() * 60 * 1000);

/** Stops the app's clock, at the start of 1970 unless told otherwise. */
export function startDateMock(date: Date = new Date('1970-01-01T00:00:00.000Z')): void {
  pinned = resetDateToUTC(date);
}

export function endDateMock(): void {
  pinned = null;
}

/** The date type with a clock that can be stopped. Until then it is the plain one in every respect. */
export const MockedDate = (PlainDate: DateConstructor): DateConstructor =>
  new Proxy(PlainDate, {
    construct: (target, given, newTarget) =>
      Reflect.construct(
        target,
        given.length === 0 && pinned ? [pinned.getTime()] : given,
        newTarget,
      ),
    get(target, name) {
      const stopped = pinned?.getTime();
      return name === 'now' && stopped !== undefined ? () => stopped : Reflect.get(target, name);
    },
  });
