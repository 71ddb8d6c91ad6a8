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
  /** Changes what happens to the person on the servers, now and from then on. */
  change(controls: Partial<Controls>): void;
}

interface AppOptions {
  /** One of the sample people or a copy of one; "nobody" starts before the login. */
  as?: 'owner' | `owner+${string}` | 'solo' | 'rare' | 'guest' | 'nobody';
  /** The name of the business to work on; the first one when it isn't said. */
  business?: string;
  /** Changes the servers before the app starts. */
  prepare?(bank: Bank): void;
}

/**
 * Opens a page of the real app as a customer would find it: signed in, with a business chosen and
 * the tabs below, on a fresh phone against a local service of its own. Presses lead where they lead.
 * A tab is a part of the main page: `openInApp('Main', { screen: 'Wallet' })`.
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
  // What has come can be seen at once, and not only when it has faded in.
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

/** Android takes all screens down while the process lives on, and the person comes back. */
export async function drawAnew() {
  await screen.unmount();
  await render(<App />);
}

/** The app begins again on the same phone, and whoever was signed in goes on. */
export async function startAgain() {
  await drawAnew();
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
}

/** The phone remembers the choice, as if they had been here before: the picker doesn't ask. */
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
    // Nearly as long as a test may take: how quick the machine is says nothing about the app.
    { timeout: 150_000 },
  );
  await act(async () => navigationRef.dispatch(CommonActions.navigate(page, params)));
}
