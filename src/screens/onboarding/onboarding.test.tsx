import { deviceSimulator, keyStore } from '@ledgora/platform';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { ONBOARDING_ENABLED_FLAG } from '#core/flags';
import { openInApp, press } from '#testing';

const switchOn = () =>
  void keyStore.setItem(
    'DEVICE_FLAG_OVERRIDE_VALUES',
    JSON.stringify({ [ONBOARDING_ENABLED_FLAG]: true }),
  );
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const next = async () => (await screen.findAllByRole('button', { name: 'Next' })).at(-1);

const person = {
  'First name': 'Ada',
  'Last name': 'Reed',
  'Date of birth (YYYY-MM-DD)': '19900115',
  'Phone number': '(207) 555-0142',
  Email: 'ada@harbor.example',
  Address: '48 Wharf Street',
  City: 'Portland',
  State: 'ME',
  'Zip code': '04101',
  Country: 'USA',
  'SSN or ITIN': '900700001',
};

test('a field shows its error once it loses focus, until the next keystroke', async () => {
  await openInApp('OnboardingAboutYou', { businessType: 'soleProprietor' }, { prepare: switchOn });
  const firstName = await screen.findByLabelText('First name');
  await fireEvent.changeText(firstName, ' ');
  expect(screen.queryByText('Enter your first name')).not.toBeOnTheScreen();
  await fireEvent(firstName, 'blur');
  expect(await screen.findByText('Enter your first name')).toBeOnTheScreen();
  await fireEvent.changeText(firstName, 'A');
  await waitFor(() => expect(screen.queryByText('Enter your first name')).not.toBeOnTheScreen());
  expect(screen.queryByLabelText('Job title')).not.toBeOnTheScreen();
});

test.each(['registeredBusiness', 'nonprofit'] as const)(
  'the form asks for the job title in a %s',
  async (businessType) => {
    await openInApp('OnboardingAboutYou', { businessType }, { prepare: switchOn });
    expect(await screen.findByLabelText('Job title')).toBeOnTheScreen();
  },
);

test('tax numbers can be pasted with their dashes', async () => {
  await openInApp('OnboardingAboutYou', undefined, { prepare: switchOn });
  const taxId = await screen.findByLabelText('SSN or ITIN');
  // With `maxLength` the phone would cut off the text before the app gets it.
  expect(taxId.props.maxLength).toBeUndefined();
  await fireEvent.changeText(taxId, '900-70-0001');
  expect(await screen.findByDisplayValue('900700001')).toBeOnTheScreen();
  await fireEvent.changeText(taxId, '9007000012');
  expect(await screen.findByDisplayValue('900700001')).toBeOnTheScreen();
});

test('the format of the date of birth is readable in large text, too', async () => {
  await openInApp('OnboardingAboutYou', undefined, {
    prepare() {
      switchOn();
      deviceSimulator.fontScale.set(2);
    },
  });
  expect(await screen.findByText('YYYY-MM-DD')).toBeOnTheScreen();
});

test('a new owner is added to the list; a half-filled sheet asks before it closes', async () => {
  await openInApp('OnboardingBusinessOwners', undefined, { prepare: switchOn });
  await press('Add an owner');
  for (const [label, text] of Object.entries({ ...person, 'Job title': 'CFO' }))
    await type(label, text);
  expect(await next()).toBeDisabled();

  await press('Close add owner');
  await press('Keep going');
  await type('Equity', '30');
  await waitFor(async () => expect(await next()).toBeEnabled());
  await fireEvent.press((await next()) as never);
  expect(
    await screen.findByRole('button', { name: 'More options for Ada Reed' }),
  ).toBeOnTheScreen();
});
