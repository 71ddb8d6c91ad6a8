/*
 * Keeps the crash reporter's feature flags and metadata tabs in step with the app's state. Flags
 * go through a local map, which tells whether a flag is already set, so that repeated calls don't
 * reach the reporter. Ids, tokens and user facts are written to a tab straight away, and the tab's
 * earlier value decides the result. The setters return a boolean that tells whether they took
 * something in, except setBuildInfo, which returns nothing.
 */
import { crashReporter, jsonText } from '@ledgora/platform';
import type { Application, Metadata } from '../core/events';
import type {
  ObservabilityFlag,
  ObservabilityFlagType,
  ObservabilityId,
  ObservabilityToken,
  UpdateGlobals,
  UserConsent,
  UserType,
} from '../core/globals';

const BUGSNAG_BUILD_TAB_NAME = 'build';
const BUGSNAG_ERROR_SOURCE_TAB_NAME = 'error_source';
const BUGSNAG_DEVICE_TAB_NAME = 'device';

// Internal pages for Vendrix's staff, linked from crash reports.
const internalPages = 'https://internal.vendrix.com';
const ACCOUNTS_BASE_URL = `${internalPages}/services/accounts/search`;
const SERVICES_INTERNAL_BASE_URL = `${internalPages}/services/internal/shops`;
const ORGANIZATIONS_BASE_URL = `${internalPages}/internal/organizations`;

/**
 * Serves as the key in the map and as the name in the crash reporter, so both must use it. The
 * type is part of it, which keeps equal keys of different types apart.
 */
const nameOf = ({ type, key }: ObservabilityFlag) => `${type}: ${key}`;
/**
 * Booleans become the text "true" or "false"; other variants pass unchanged.
 */
const variantOf = ({ variant }: ObservabilityFlag) =>
  typeof variant === 'boolean' ? String(variant) : variant;

/** Adds flags, ids and facts about the build to all later crash reports. */
export class BugsnagUpdateGlobals implements UpdateGlobals {
  readonly className = 'BugsnagUpdateGlobals';
  private readonly allFlags = new Map<string, ObservabilityFlag>();

  constructor(private readonly testShopId = 1) {}

  setBuildInfo(application: Application) {
    crashReporter.addMetadata(BUGSNAG_BUILD_TAB_NAME, {
      buildVersion: application.version,
      buildNumber: application.buildNumber,
      buildType: application.buildType,
      buildIdentifier: application.buildIdentifier,
      bundleIdentifier: application.bundleIdentifier,
      jsCommitHash: application.jsCommitHash,
      nativeCommitHash: application.nativeCommitHash,
      deviceManufacturer: application.deviceManufacturer,
      deviceModel: application.deviceModel,
      deviceLocale: application.deviceLocale,
      userAgent: application.useragent,
      extras: jsonText(application.extras),
    });
  }

  setFlag(flag: ObservabilityFlag) {
    if (!this.remember(flag)) return false;
    crashReporter.addFeatureFlag(nameOf(flag), variantOf(flag));
    return true;
  }

  clearFlag(flag: ObservabilityFlag) {
    // The map decides: a flag that was not set through this object is left alone in the crash
    // reporter.
    if (!this.allFlags.delete(nameOf(flag))) return false;
    crashReporter.clearFeatureFlag(nameOf(flag));
    return true;
  }

  addFlags(flags: readonly ObservabilityFlag[]) {
    // The filter also stores each flag it lets through. A repeat with the same variant later in
    // the same batch is therefore dropped, and the reporter gets the rest in a single call.
    const news = flags.filter((flag) => this.remember(flag));
    if (news.length === 0) return false;
    crashReporter.addFeatureFlags(
      news.map((flag) => ({ name: nameOf(flag), variant: variantOf(flag) })),
    );
    return true;
  }

  clearFlags(type?: ObservabilityFlagType) {
    if (type) {
      // Collects the matches in an array first, because clearFlag deletes from the map. Going
      // through clearFlag keeps the map and the crash reporter in step.
      const cleared = [...this.allFlags.values()].filter((flag) => flag.type === type);
      for (const flag of cleared) this.clearFlag(flag);
      return cleared.length > 0;
    }
    // The size has to be read before the map is emptied. The crash reporter is told to clear its
    // flags even if the map held none, but the result is then false.
    const held = this.allFlags.size > 0;
    this.allFlags.clear();
    crashReporter.clearFeatureFlags();
    return held;
  }

  /**
   * Screens and their dimensions are not recorded here, so nothing changes.
   */
  setCurrentScreen() {
    return false;
  }

  setScreenDimensions() {
    return false;
  }

  setId({ type, value }: ObservabilityId) {
    // Appends the id to a base URL, so account 42 gets a link that ends in "?q=42". A missing id
    // gives no link, rather than one that leads nowhere.
    const link = (url: string) => (value ? url + value : undefined);
    switch (type) {
      case 'account': {
        const before = crashReporter.getUser().id;
        // The account doubles as the crash reporter's user, whose id is text; "n/a" stands for no
        // account.
        crashReporter.setUser(value ? String(value) : 'n/a');
        crashReporter.addMetadata(BUGSNAG_ERROR_SOURCE_TAB_NAME, {
          account_id: value,
          accounts_url: link(`${ACCOUNTS_BASE_URL}?q=`),
        });
        return before !== value;
      }
      case 'organization':
        return this.setSource('organization_id', value, {
          organizations_url: link(`${ORGANIZATIONS_BASE_URL}/`),
        });
      case 'shop':
        // The test shop, number 1 unless the constructor is told otherwise, is skipped entirely:
        // the shop id and link recorded before it stay in place.
        if (value === this.testShopId) return false;
        return this.setSource('shop_id', value, {
          shops_internal_url: link(`${SERVICES_INTERNAL_BASE_URL}/`),
        });
      case 'user':
        return this.setSource('user_id', value);
      case 'device_install':
        return setInTab(BUGSNAG_DEVICE_TAB_NAME, 'device_install_id', value);
      default:
        return false;
    }
  }

  setOther(other: Metadata) {
    const entries = Object.entries(other);
    // Adds one key at a time to the tab that also holds the ids, so a key such as "shop_id" would
    // overwrite the value written by setId.
    for (const [key, value] of entries)
      crashReporter.addMetadata(BUGSNAG_ERROR_SOURCE_TAB_NAME, { [key]: value });
    return entries.length > 0;
  }

  setToken({ type, value }: ObservabilityToken) {
    // The type becomes part of the key, so tokens of different types sit side by side.
    return this.setSource(`${type}_token`, value);
  }

  setUserType(type?: UserType) {
    return this.setSource('user_type', type);
  }

  setUserConsent(consents: readonly UserConsent[]) {
    return this.setSource('user_consents', consents);
  }

  /** Returns whether the flag is new, or has another variant than before. */
  private remember(flag: ObservabilityFlag): boolean {
    if (this.allFlags.get(nameOf(flag))?.variant === flag.variant) return false;
    this.allFlags.set(nameOf(flag), flag);
    return true;
  }

  private setSource(key: string, value: unknown, more?: Metadata): boolean {
    return setInTab(BUGSNAG_ERROR_SOURCE_TAB_NAME, key, value, more);
  }
}

/** Returns whether the value has changed. */
function setInTab(tab: string, key: string, value: unknown, more?: Metadata): boolean {
  // Must be read before the write below, which replaces it. The optional chaining covers a tab
  // that doesn't exist yet, where a defined value counts as a change.
  const before = crashReporter.getMetadata(tab)?.[key];
  crashReporter.addMetadata(tab, { [key]: value, ...more });
  return before !== value;
}
