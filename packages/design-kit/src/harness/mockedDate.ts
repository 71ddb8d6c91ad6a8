let pinned: Date | null = null;

/** The instant whose local time on this phone equals the given date's time in UTC. */
const resetDateToUTC = (date: Date) =>
  new Date(date.getTime() + date.getTimezoneOffset() * 60 * 1000);

/** Stops the app's clock, by default at the start of 1970. */
export function startDateMock(date: Date = new Date('1970-01-01T00:00:00.000Z')): void {
  pinned = resetDateToUTC(date);
}

export function endDateMock(): void {
  pinned = null;
}

/** A `Date` whose clock can be stopped. Until then, it behaves like the original. */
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
