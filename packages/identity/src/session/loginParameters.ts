/** The words of the identity service's authorize page. */
export const DISABLE_SINGLE_SIGN_ON = 'false';
export const DISABLE_SIGN_UP = 'reauthentication';
export const HIDE_SIGN_UP_BACKGROUND = 'hidden_background';
export const HIDE_SIGN_UP_NAME_FIELDS = 'hide_name_fields';
export const HIDE_SIGN_UP_PASSWORD_CONFIRMATION = 'hide_password_confirmation_field';
export const OBSERVE_LOGIN_TYPE = 'browser_grant';
export const START_ON_ACCOUNT_CREATION = 'signup';
export const SHOW_SIGN_UP_COUNTRY_PICKER = 'admin_store_signup_mobile';
export const PROMPT_USER_PRESENCE = 'user_presence';
export const PROMPT_TFA = 'tfa';
export const PROMPT_LOGIN = 'login';

export interface SignUpConfig {
  signupFunnelUuid?: string;
  /** Begins with a new account instead of the login. */
  openBrowserInAccountCreation?: boolean;
  showNameFields?: boolean;
  countryPickerEnabled?: boolean;
  ux?: string;
}

export interface LoginOptions {
  signUpEnabled?: boolean;
  /** Sent only to people who may sign up. */
  deviceInstallId?: string;
  signUpConfig?: SignUpConfig;
  emailLoginHint?: string;
  userPresence?: boolean;
  tfaPrompt?: boolean;
  loginPrompt?: boolean;
  iosPrefersEphemeralSession?: boolean;
  locale?: string;
  /** Removes the stored accounts once the login has succeeded. */
  replacesStoredAccounts?: boolean;
}

const words = (...parts: (string | false | undefined)[]) => parts.filter(Boolean).join(' ');

export const buildUXParameters = ({ signUpEnabled, signUpConfig }: LoginOptions) =>
  words(
    HIDE_SIGN_UP_BACKGROUND,
    HIDE_SIGN_UP_PASSWORD_CONFIRMATION,
    ...(signUpEnabled
      ? [
          signUpConfig?.showNameFields !== true && HIDE_SIGN_UP_NAME_FIELDS,
          signUpConfig?.openBrowserInAccountCreation && START_ON_ACCOUNT_CREATION,
          signUpConfig?.countryPickerEnabled && SHOW_SIGN_UP_COUNTRY_PICKER,
          signUpConfig?.ux,
        ]
      : [DISABLE_SIGN_UP]),
  );

export const buildPromptParameters = ({ userPresence, tfaPrompt, loginPrompt }: LoginOptions) =>
  words(userPresence && PROMPT_USER_PRESENCE, tfaPrompt && PROMPT_TFA, loginPrompt && PROMPT_LOGIN);

/** The parameters of the login page beyond the OAuth standard's. */
export function buildAdditionalParameters(
  isSharedDevice: boolean,
  options: LoginOptions,
): Record<string, string> {
  const parameters = {
    sso: isSharedDevice ? DISABLE_SINGLE_SIGN_ON : undefined,
    login_hint: options.emailLoginHint,
    signup_uuid: options.signUpConfig?.signupFunnelUuid,
    quimbel_token: options.signUpEnabled ? options.deviceInstallId : undefined,
    ux: buildUXParameters(options),
    prompt: buildPromptParameters(options) || undefined,
    ui_locales: options.locale,
  };
  return Object.fromEntries(
    Object.entries(parameters).filter((entry): entry is [string, string] => entry[1] !== undefined),
  );
}

/** The country in the login page's answer, as in "country=CA". */
export function countryCodeOf(fwd: string | undefined): string | null {
  const pieces = fwd?.split('=') ?? [];
  const at = pieces.indexOf('country');
  return (at >= 0 && pieces[at + 1]) || null;
}
