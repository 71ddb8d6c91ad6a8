import { resolveObjectURL } from 'node:buffer';
import type { Service } from '@ledgora/local-service';
import { deviceSimulator, files, type PermissionStatus } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { getItem, PersistentStorageKey } from '#core/storage';
import {
  businessOf,
  holdRequests,
  holdTimers,
  openInApp,
  press,
  recreateActivity,
  returnToApp,
  typeAndSave,
} from '#testing';

const button = (name: string) => screen.findByRole('button', { name });
const alsoHidden = { includeHiddenElements: true };
const see = async (text: string) => expect(await screen.findByText(text)).toBeOnTheScreen();

async function photograph() {
  await press('Take photo');
  // Screen readers say it as the screen's name. A live region would repeat it.
  expect(await screen.findByText('Back of check')).not.toHaveProp('accessibilityLiveRegion');
  await press('Take photo');
}

async function edit(row: string, field: string, text: string) {
  await press(row);
  await typeAndSave(field, text, 'Save');
}

/**
 * Returns the photos that the bank has of each side. The simulated camera writes the side's name
 * into the file.
 */
function sidesAt({ world: { bank, people } }: Service, title: string) {
  const businesses = people.flatMap((person) => bank.businessesOf(person));
  const [entry] = businesses
    .flatMap(({ ledger }) => ledger.entries)
    .filter((one) => one.title === title);
  const check = entry?.details?.kind === 'check' ? entry.details.check : undefined;
  return [check?.frontImageId, check?.backImageId].map((id) =>
    new TextDecoder().decode(bank.files.find(id ?? '')?.bytes),
  );
}

const setCamera = (camera: PermissionStatus) =>
  deviceSimulator.permissions.set({ ...deviceSimulator.permissions.get(), camera });

test('a user without camera access is told why, and how to allow it', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  const isBlocked = () => getItem(PersistentStorageKey.CameraPermissionBlocked);
  setCamera('unavailable');
  await press('Scan check');
  await see('The camera is not available');
  await press('OK');
  for (const status of ['blocked', 'limited'] as const) {
    setCamera(status);
    await press('Scan check');
    await see('Allow camera access');
    await press('Cancel');
  }

  // Android shows its prompt twice. From then on it only returns "denied".
  setCamera('denied');
  deviceSimulator.permissionAnswer.set('deny');
  await press('Scan check');
  await waitFor(async () => expect(await isBlocked()).toBe(false));
  await press('Scan check');
  await waitFor(async () => expect(await isBlocked()).toBe(true));
  setCamera('denied');
  deviceSimulator.permissionAnswer.set('allow');
  await press('Scan check');
  await see('Allow camera access');
  await press('Open Settings');

  setCamera('granted');
  await press('Scan check');
  await see('Front of check');
  expect(await isBlocked()).toBe(false);
});

test('a phone that is still busy with a photo says so', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  let finish = () => {};
  const write = jest.spyOn(files, 'write').mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        finish = resolve;
      }),
  );
  const pressed = press('Take photo');
  await waitFor(async () => expect(await button('Take photo')).toBeDisabled());
  finish();
  await pressed;
  await see('Back of check');
  expect(await button('Take photo')).toBeEnabled();
  write.mockRestore();
});

test('a photo that fails is taken again, and the other side is kept', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  await press('Take photo');
  await see('Back of check');
  jest.spyOn(files, 'write').mockRejectedValueOnce(new Error('Camera is closed'));
  const failed = press('Take photo');
  await press('OK');
  await failed;
  await press('Take photo');
  expect(await button('Edit check amount')).toBeOnTheScreen();
});

test('new photos of a returned check correct the same deposit', async () => {
  const { service } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'checkDeposit', checkDepositId: '60' },
    { business: 'Lindqvist Prints' },
  );
  const { accounts, entries } = businessOf(service, 'Lindqvist Prints').ledger;
  const before = entries.length;
  const [main] = accounts;
  if (main) accounts.push({ ...main, id: '31', nickname: 'Savings', primary: false });
  deviceSimulator.numberFormat.set({ decimalSeparator: ',', groupingSeparator: '.' });

  await press('Scan check');
  await photograph();
  await edit('Edit check amount', 'Amount', '1.234,567');
  await edit('Add description', 'Description', ' Framed prints ');
  await fireEvent.press(await screen.findByRole('button', { name: /^To, Main/ }));
  await fireEvent.press(await screen.findByRole('button', { name: /^Savings/ }));
  await screen.findByRole('button', { name: /^To, Savings/ });
  await press('Confirm');
  await see('Check submitted');
  expect(entries).toHaveLength(before);
  expect(entries.find(({ title }) => title === 'Framed prints')).toMatchObject({
    accountId: '31',
    cents: 1234_56,
    details: { check: { id: '60', status: 'PROCESSING' } },
  });
  expect(sidesAt(service, 'Framed prints')).toEqual(['front', 'back']);
});

test('a failed upload is reported, with the bank’s message if there is one', async () => {
  const { change } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'checkDeposit' },
    { prepare: ({ change }) => change({ operations: { FileUploadLink: 'userError' } }) },
  );
  deviceSimulator.cameraView.set('front only');
  await press('Scan check');
  await press('Take photo');
  // As long as one side is missing, nothing is uploaded.
  await see('Network error occurred. Check your connection and try again.');
  await press('OK');

  deviceSimulator.cameraView.set('readable');
  await press('Retake check images');
  await photograph();
  await see('We couldn’t do this right now. Try again later.');
  await press('OK');

  change({ operations: {} });
  await edit('Edit check amount', 'Amount', '20');
  await edit('Add description', 'Description', 'Invoice 7');
  await press('Confirm');
  await see('Check submitted');
});

test('a failed upload of a photo is reported in the phone’s language', async () => {
  const { change } = await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  change({ operations: { FileUploadLink: 'cut' } });
  await act(async () => deviceSimulator.locales.set(['de-DE']));
  await press('Scheck scannen');
  await press('Foto aufnehmen');
  await screen.findByText('Rückseite');
  await press('Foto aufnehmen');
  await see('Das Foto des Schecks konnte nicht hochgeladen werden. Versuchen Sie es erneut.');
});

test('a check goes to the account that was chosen, with each photo on its own side', async () => {
  const { service, change } = await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  // The connection breaks twice. Only these requests are repeated, not the upload of both photos.
  change({
    operations: { FileUploadLink: ['cut', 'ok', 'ok', 'userError', 'userError'] },
    files: { upload: ['cut', 'ok', 'ok', 500] },
  });
  // With weak reception, a photo has been on its way for long by then.
  const { put } = files;
  const { now } = Date;
  const clock = jest.spyOn(Date, 'now');
  jest.spyOn(files, 'put').mockImplementationOnce((...photo) => {
    clock.mockImplementation(() => now() + 60_000);
    return put(...photo);
  });
  await press('Scan check');
  await photograph();
  await edit('Edit check amount', 'Amount', '22');
  await edit('Add description', 'Description', 'Invoice 11');
  await fireEvent.press(await screen.findByRole('button', { name: /^To, Main/ }));
  await fireEvent.press(await screen.findByRole('button', { name: /^Payroll/ }));
  await screen.findByRole('button', { name: /^To, Payroll/ });
  for (const side of ['front', 'back']) {
    const photo = screen.getByTestId(`check-deposit-form-${side}-image`, alsoHidden);
    expect(await resolveObjectURL(photo.props.source.uri)?.text()).toBe(side);
  }
  await waitFor(async () => expect(await button('Confirm')).toBeEnabled());
  await press('Confirm');
  await see('Check submitted');
  const { entries, openAccounts } = businessOf(service).ledger;
  const { accountId } = entries.find(({ title }) => title === 'Invoice 11') ?? {};
  expect(openAccounts.find(({ id }) => id === accountId)?.nickname).toBe('Payroll');
  expect(sidesAt(service, 'Invoice 11')).toEqual(['front', 'back']);
  jest.restoreAllMocks();
});

test('a check’s photos are sent again when the user returns, after Android has cut the connection', async () => {
  await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  const { put } = files;
  let isAway = true;
  const upload = jest.spyOn(files, 'put').mockImplementation(async (...photo) => {
    if (!isAway) return put(...photo);
    deviceSimulator.appState.set('background');
    throw new TypeError('Network request failed');
  });
  const second = holdTimers(1000);
  await photograph();
  await waitFor(() => expect(upload).toHaveBeenCalledTimes(2));
  // The pause before another attempt only passes in the foreground.
  await act(async () => second.letGo());
  isAway = false;
  await returnToApp();
  await edit('Edit check amount', 'Amount', '24');
  await edit('Add description', 'Description', 'Invoice 14');
  await waitFor(async () => expect(await button('Confirm')).toBeEnabled());
  await press('Confirm');
  await see('Check submitted');
  expect(upload).toHaveBeenCalledTimes(4);
  jest.restoreAllMocks();
});

test('neither account nor amount can be changed while the check is being sent', async () => {
  const { service } = await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  await photograph();
  await edit('Edit check amount', 'Amount', '23');
  await edit('Add description', 'Description', 'Invoice 13');
  const deposit = holdRequests(service, 'CreateCheckDeposit');
  await press('Confirm');
  await waitFor(() => expect(deposit.count()).toBe(1));
  await press(/^To, Main/);
  expect(screen.queryByRole('button', { name: /^Payroll/ })).not.toBeOnTheScreen();
  await press('Edit check amount');
  expect(screen.queryByLabelText('Amount')).not.toBeOnTheScreen();
  deposit.letGo();
  await see('Check submitted');
});

test('photos are not uploaded again when the deposit’s answer gets lost', async () => {
  const { change } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'checkDeposit' },
    { prepare: ({ change }) => change({ operations: { FileUploadLink: 'userError' } }) },
  );
  await press('Scan check');
  await photograph();
  await press('OK');
  await edit('Edit check amount', 'Amount', '21');
  await edit('Add description', 'Description', 'Invoice 10');
  change({
    operations: {
      FileUploadLink: ['ok', 'ok', 'userError', 'userError'],
      CreateCheckDeposit: ['answerLost'],
    },
  });
  await press('Confirm');
  await see('Check submitted');
});

test('a deposit whose answer got lost can be sent again, even if it has used up the limit', async () => {
  const { change, service } = await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  await photograph();
  await edit('Edit check amount', 'Amount', '3000');
  await edit('Add description', 'Description', 'Invoice 8');
  change({ operations: { CreateCheckDeposit: 'answerLost' } });
  await press('Confirm');
  await screen.findByText(/^Network error occurred.* may still have been deposited/);
  await press('OK');

  // The bank has the check, and the limit allows no other one. A corrected amount or description
  // still means the same check.
  await edit('Edit check amount', 'Amount', '2999');
  await edit('Invoice 8', 'Description', 'Invoice 9');

  // The same holds after a refusal of the corrected request.
  change({ operations: { CreateCheckDeposit: ['userError'] } });
  await press('Confirm');
  await screen.findByText(/^We couldn’t do this right now.* may still have been deposited/);
  await press('OK');
  await press('Confirm');
  await see('Check submitted');
  expect(screen.getByText('$3,000')).toBeVisible();
  const checks = businessOf(service).ledger.entries.filter(
    ({ cents }) => cents >= 2999_00 && cents <= 3000_00,
  );
  expect(checks).toHaveLength(1);

  // A link waits until the user has read the success.
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://settings'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('MoveMoneySheet');
  // Until the form has gone, the sheet can't be closed.
  await waitFor(async () => expect(await button('Dismiss move money')).toBeEnabled());
  await press('Dismiss move money');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Settings'));
});

const correct = () => edit('Edit check amount', 'Amount', '60.60');
const photographAgain = async () => {
  await press('Retake check images');
  await photograph();
};
const photographNext = async () => {
  await photographAgain();
  await correct();
};
const hidden = ['ok', 'userError'] as const;
const repeated = ['userError', 'userError', 'userError'] as const;
const lost = ['answerLost', 'answerLost'] as const;
test.each([
  ['corrected after a refusal, though it was deposited', hidden, correct, [50_50]],
  ['corrected after several refusals', repeated, correct, [60_60]],
  ['photographed again after a lost answer', lost, photographAgain, [50_50]],
  ['not the one whose answer got lost', lost, photographNext, [50_50, 60_60]],
  ['not the refused one, which was deposited', hidden, photographNext, [50_50, 60_60]],
] as const)('a check that is %s is deposited once', async (_story, faults, goOn, deposits) => {
  const { service, change } = await openInApp('MoveMoneySheet', { initialAction: 'checkDeposit' });
  await press('Scan check');
  await photograph();
  await edit('Edit check amount', 'Amount', '50.50');
  await edit('Add description', 'Description', 'Invoice 11');
  change({ operations: { CreateCheckDeposit: [...faults] } });
  // Browsers send a request again when the connection breaks.
  let isSentTwice = faults === hidden;
  deviceSimulator.network.connect(async (request) => {
    if (isSentTwice && request.url.includes('CreateCheckDeposit')) {
      isSentTwice = false;
      await service.fetch(request.clone());
    }
    return service.fetch(request);
  });
  await press('Confirm');
  await see(faults === lost ? 'Something went wrong' : 'Check deposit failed');
  await press('OK');
  await goOn();
  await waitFor(async () => expect(await button('Confirm')).toBeEnabled());
  await press('Confirm');
  await see('Check submitted');
  const checks = businessOf(service).ledger.entries.filter(({ title }) => title === 'Invoice 11');
  expect(checks.map(({ cents }) => cents).sort()).toEqual(deposits);
});

test.each([
  ['at once', undefined],
  ['after a correction', correct],
  ['after another one was refused', photographNext],
])(
  'a check that was deposited %s is not deposited twice if the user missed the result',
  async (_when, goOn) => {
    const page = { initialAction: 'checkDeposit' } as const;
    const { service, change } = await openInApp('MoveMoneySheet', page);
    // A success counts as read after a second.
    holdTimers(1000);
    async function begin(amount: string) {
      await press('Scan check');
      await photograph();
      await edit('Edit check amount', 'Amount', amount);
      await edit('Add description', 'Description', 'Invoice 12');
      await press('Confirm');
    }
    if (goOn) {
      change({ operations: { CreateCheckDeposit: ['userError'] } });
      await begin('50.50');
      await see('Check deposit failed');
      await press('OK');
      await goOn();
      await waitFor(async () => expect(await button('Confirm')).toBeEnabled());
      await press('Confirm');
    } else await begin('60.60');
    await see('Check submitted');

    await recreateActivity();
    await press('Log in with Vendrix');
    await button('Settings');
    await act(async () => navigationRef.navigate('MoveMoneySheet', page));
    await begin('60.60');
    await see('Check submitted');
    const { entries } = businessOf(service).ledger;
    expect(entries.filter(({ title }) => title === 'Invoice 12')).toHaveLength(1);
  },
);

test('a form that failed to load shows an error and can be reloaded', async () => {
  const { change } = await openInApp(
    'MoveMoneySheet',
    { initialAction: 'checkDeposit' },
    { prepare: ({ change }) => change({ operations: { GetMoveMoneyForm: 500 } }) },
  );
  await press('Scan check');
  await photograph();
  await button('Retry');
  expect(screen.queryByText('Uploading')).not.toBeOnTheScreen();
  change({ operations: {} });
  // The form also retries by itself when it becomes visible again.
  await waitFor(async () => {
    const retry = screen.queryByRole('button', { name: 'Retry' });
    if (retry) await fireEvent.press(retry);
    expect(!!retry).toBe(false);
  });
  expect(await button('Retake check images')).toBeOnTheScreen();
});
