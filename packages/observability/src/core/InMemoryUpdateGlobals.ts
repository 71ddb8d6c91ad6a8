/*
 * Stores the latest flags, ids, tokens, screen, consents and other context in one values object.
 * Setters update it and report whether something changed, mostly by way of hasChanged, which
 * compares one level deep. Nothing is sent from here; code that needs the context reads values.
 */
import type { Metadata } from './events';
import {
  type CurrentScreen,
  IdType,
  type ObservabilityFlag,
  type ObservabilityFlagType,
  type ObservabilityId,
  type ObservabilityToken,
  type ScreenDimensions,
  TokenType,
  type UpdateGlobals,
  type UserConsent,
  type UserType,
} from './globals';
import { once } from './once';

export interface UpdateGlobalsValues {
  flags: Record<string, ObservabilityFlag>;
  ids: Partial<Record<IdType, string | number>>;
  currentScreen?: CurrentScreen;
  screenDimensions?: ScreenDimensions;
  tokens: Partial<Record<TokenType, string>>;
  userType?: UserType;
  consents: UserConsent[];
  other: Metadata;
}

/** Keeps the app's context in memory, for handlers that add it to their events. */
export class InMemoryUpdateGlobals implements UpdateGlobals {
  static readonly Instance = once(() => new InMemoryUpdateGlobals());
  readonly className = 'InMemoryUpdateGlobals';
  /**
   * The object itself stays the same, but setters replace parts such as other and consents. Read
   * them through values each time instead of keeping a reference.
   */
  readonly values: UpdateGlobalsValues = {
    flags: {},
    ids: {
      [IdType.Account]: undefined,
      [IdType.Organization]: undefined,
      [IdType.Shop]: undefined,
      [IdType.User]: undefined,
      [IdType.DeviceInstall]: undefined,
      [IdType.VendrixEmployee]: undefined,
    },
    currentScreen: undefined,
    screenDimensions: undefined,
    tokens: { [TokenType.Foreground]: undefined, [TokenType.ClientSession]: undefined },
    userType: undefined,
    consents: [],
    other: {},
  };

  setFlag(flag: ObservabilityFlag) {
    return this.addFlags([flag]);
  }

  /**
   * Looks at the key alone; the type and variant of the given flag don't matter.
   */
  clearFlag({ key }: ObservabilityFlag) {
    const known = key in this.values.flags;
    delete this.values.flags[key];
    return known;
  }

  addFlags(flags: readonly ObservabilityFlag[]) {
    const changed = flags.some((flag) => hasChanged(flag, this.values.flags[flag.key]));
    // One changed flag is enough to write the whole list. If a key occurs twice in it, the last
    // flag wins.
    if (changed) for (const flag of flags) this.values.flags[flag.key] = flag;
    return changed;
  }

  clearFlags(type?: ObservabilityFlagType) {
    // Object.entries makes a list first, so deleting during the loop skips nothing.
    for (const [key, flag] of Object.entries(this.values.flags))
      if (!type || flag.type === type) delete this.values.flags[key];
    return true;
  }

  setCurrentScreen(screen?: CurrentScreen) {
    // Params are compared by reference: a new object with equal content counts as a change.
    const changed = hasChanged(screen, this.values.currentScreen);
    this.values.currentScreen = screen;
    return changed;
  }

  setScreenDimensions(dimensions?: ScreenDimensions) {
    // Rounded before comparing, so going from 374.5 to 375.2 is no change: both are stored as 375.
    const rounded = dimensions && {
      width: Math.round(dimensions.width),
      height: Math.round(dimensions.height),
    };
    const changed = hasChanged(rounded, this.values.screenDimensions);
    this.values.screenDimensions = rounded;
    return changed;
  }

  setId({ type, value }: ObservabilityId) {
    const before = this.values.ids[type];
    // Undefined, null or an empty string removes the key itself, so no cleared id is left among
    // the entries.
    if (value) this.values.ids[type] = value;
    else delete this.values.ids[type];
    // A strict comparison: replacing 42 with '42' counts as a change.
    return before !== value;
  }

  setToken({ type, value }: ObservabilityToken) {
    const before = this.values.tokens[type];
    if (value) this.values.tokens[type] = value;
    else delete this.values.tokens[type];
    return before !== value;
  }

  setOther(other: Metadata) {
    const merged = { ...this.values.other, ...other };
    // Null or undefined removes a key that was set before. With `{ businessId: '7' }` stored,
    // passing undefined leaves `{}` and returns true; passing it again returns false.
    for (const [key, value] of Object.entries(merged))
      if (value === undefined || value === null) delete merged[key];
    const changed = hasChanged(merged, this.values.other);
    if (changed) this.values.other = merged;
    return changed;
  }

  setUserType(type?: UserType) {
    const before = this.values.userType;
    this.values.userType = type;
    return before !== type;
  }

  setUserConsent(consents: readonly UserConsent[]) {
    const before = this.values.consents;
    const changed =
      consents.length !== before.length ||
      consents.some((consent, index) => hasChanged(consent, before[index]));
    // Copies the list, so that the caller can alter its own array without changing the stored one.
    if (changed) this.values.consents = [...consents];
    return changed;
  }
}

/** A shallow comparison. */
function hasChanged(next: object | undefined, stored: object | undefined): boolean {
  if (next === stored) return false;
  if (!next || !stored) return true;
  const known = new Map(Object.entries(stored));
  const entries = Object.entries(next);
  // With equal counts, it's enough to look up each new entry: `{ a: 1 }` against `{ b: 1 }`
  // differs because `a` isn't found.
  return entries.length !== known.size || entries.some(([key, value]) => known.get(key) !== value);
}
