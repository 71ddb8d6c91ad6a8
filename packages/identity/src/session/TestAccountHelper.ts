import { cloudflareBypassHeader } from '../settings';

export interface TestAccountOptions {
  email?: string;
  password?: string;
  /** Asks for the real list of stores. */
  useLiveDestinations?: boolean;
  countryCode?: string;
}

/** The test account of automated runs, if it is switched on. */
export class TestAccountHelper {
  private isEnabled = false;
  private email?: string;
  private password?: string;
  private useLiveDestinations = false;
  private countryCode = 'US';

  isTestAccountLoginEnabled = () => this.isEnabled;
  getPasswordOverride = () => this.password;
  getCountryCode = () => this.countryCode;
  getUseLiveDestinationsOverride = () => this.useLiveDestinations;

  setUseTestAccount(isEnabled: boolean, options?: TestAccountOptions) {
    this.isEnabled = isEnabled;
    if (!isEnabled) return;
    if (!options)
      throw new Error('Test account options are required when enabling test-account mode.');
    if (!options.email) throw new Error('Test account email is required.');
    this.email = options.email;
    if (!options.password) throw new Error('Test account password is required.');
    this.password = options.password;
    this.useLiveDestinations = options.useLiveDestinations ?? this.useLiveDestinations;
    this.countryCode = options.countryCode || this.countryCode;
  }

  getTestAccountEmail(): string {
    if (!this.isEnabled) return '';
    if (this.email) return this.email;
    throw new Error(
      'No test account email configured. Pass email and password via setUseTestAccount at runtime.',
    );
  }

  /** Lets automated logins pass the identity service's bot protection. */
  getCloudflareBypassHeader(): Record<string, string> {
    if (!this.isEnabled) return {};
    const name = cloudflareBypassHeader();
    if (name) return { [name]: 'true' };
    throw new Error(
      "The Cloudflare bypass header is unavailable. Was the build's secrets key set when the identity client was built?",
    );
  }
}
