import { type Controls, createService, type Service, samplePassword } from '@ledgora/local-service';
import { deviceSimulator, keyStore } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { navigationRef, type RouteParams, routeRegistry } from '#core/navigation';
import { getStoredBusinessKey, saveItem } from '#core/storage';
import { App } from '../app/App';
import { forgetClients } from '../identity/VendrixIdentityProvider';

interface Bank {
  service: Service;
  /** Sets the person's controls in the local service, from now on. */
  change(controls: Partial<Controls>): void;
}

interface AppOptions {
  /** A sample person or a copy of one; "nobody" starts before the login. */
  as?: 'owner' | `owner+${string}` | 'solo' | 'rare' | 'guest' | 'nobody';
  /** The name of the business to work on; by default the first one. */
  business?: string;
  /** Changes the local service before the app starts. */
  prepare?(bank: Bank): void;
}

/**
 * Opens a page of the real app as a customer would find it: signed in, with a business chosen and
 * the tabs below, on a fresh phone against a local service of its own. Presses open the real next
 * page. A tab is a part of the main page: `openInApp('Main', { screen: 'Wallet' })`.
 */
export async function openInApp<Name extends keyof RouteParams>(
  page: Name,
  params?: RouteParams[Name],
  { as = 'owner', business, prepare }: AppOptions = {},
) {
  const service = createService();
  const email = `${as}@harbor.example`;
  const change = (controls: Partial<Controls>) => {
    const person = service.world.person(email);
    if (person) Object.assign(service.world.controls(person), controls);
  };
  await keyStore.multiRemove(await keyStore.getAllKeys());
  deviceSimulator.reset();
  // Without motion, new content is visible at once instead of after fading in.
  deviceSimulator.reduceMotion.set(true);
  forgetClients();
  deviceSimulator.network.connect(service.fetch);
  deviceSimulator.login.set(as === 'nobody' ? 'cancel' : { email, password: samplePassword });
  prepare?.({ service, change });

  const isInBusiness = as !== 'nobody' && (await remember(service, email, business));
  await render(<App />);
  if (as !== 'nobody') await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  if (isInBusiness) await open(page, params);
  return { service, change };
}

/** Simulates that Android destroys the activity, though not the process, and the user returns. */
export async function recreateActivity() {
  await screen.unmount();
  await render(<App />);
}

/** Restarts the app on the same phone, on which the user is still signed in. */
export async function startAgain() {
  await recreateActivity();
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
}

/**
 * Stores the chosen business, as an earlier session would have, so that the app doesn't ask for it.
 */
async function remember({ world }: Service, email: string, name?: string) {
  const person = world.person(email);
  const businesses = person ? world.bank.businessesOf(person) : [];
  const business = name ? businesses.find((one) => one.name === name) : businesses[0];
  if (name && !business) throw new Error(`${email} has no business ${name}`);
  if (!person || !business) return false;
  const shopDomain = business.connections.find(({ type }) => type === 'shop')?.domain;
  await saveItem(getStoredBusinessKey(person.sub), {
    businessId: business.publicUuid,
    businessName: business.name,
    shopDomain,
  });
  return true;
}

async function open(page: string, params?: object) {
  await waitFor(
    () => {
      if (!routeRegistry.get().some(({ name }) => name === page))
        throw new Error(`No page ${page}`);
      if (!screen.queryAllByRole('tab').length) throw new Error('The tabs never came');
    },
    // Nearly as long as a test may take, since a slow machine is no fault of the app.
    { timeout: 150_000 },
  );
  await act(async () => navigationRef.dispatch(CommonActions.navigate(page, params)));
}
