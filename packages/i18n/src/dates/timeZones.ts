/**
 * Names that some phones don't know, by one that all do: two have left the time-zone data, the
 * others are new spellings that came after older phones were built.
 */
const knownEverywhere = new Map([
  ['US/Pacific-New', 'America/Los_Angeles'],
  ['Canada/East-Saskatchewan', 'America/Regina'],
  ['America/Nuuk', 'America/Godthab'],
  ['Europe/Kyiv', 'Europe/Kiev'],
  ['Pacific/Kanton', 'Pacific/Enderbury'],
]);

export const mapDeprecatedTimezones = (timeZone: string) =>
  knownEverywhere.get(timeZone) ?? timeZone;
