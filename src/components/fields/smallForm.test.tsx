import type { FetchResult } from '@apollo/client';
import { KitTestRoot } from '@ledgora/design-kit/testing';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import {
  act,
  fireEvent,
  render,
  renderHook,
  screen,
  userEvent,
} from '@testing-library/react-native';
import { useState } from 'react';
import { Button } from '#components/button';
import { DialogProvider } from '#components/dialogs';
import { TextField } from '#components/text-field';
import { ToastProvider, useTellResult } from '#components/toasts';
import { useFormGuard } from '#components/unsaved-changes';
import { type IdentityContextValue, VendrixIdentityContext } from '#core/account';
import { navigationRef, requestToLeave, useLeaveGuard, useOwnScreen } from '#core/navigation';
import { askBank, retryOnce, useSubmission } from '#core/submission';
import { useFields } from '.';

jest.mock('#core/business', () => ({
  ...jest.requireActual('#core/business'),
  useRootBusinessPublicUuid: () => 'harbor',
}));

interface Renamed {
  rename: {
    account: { name: string } | null;
    userErrors: { message: string }[];
  } | null;
}
let bank: { name: string; answers: ('yes' | 'no' | 'lost')[] };
/** Plays the function that a generated mutation hook returns. */
async function rename({
  variables,
}: {
  variables: { name: string };
}): Promise<FetchResult<Renamed>> {
  const answer = bank.answers.shift();
  if (answer === 'no')
    return { data: { rename: { account: null, userErrors: [{ message: 'This name is taken' }] } } };
  bank.name = variables.name;
  if (answer === 'lost') throw new Error('Network request failed');
  return { data: { rename: { account: variables, userErrors: [] } } };
}

/** The smallest form that changes something at the bank: a good one to start from. */
function RenameAccount() {
  const [saved] = useState(bank.name);
  const { close } = useOwnScreen();
  const tell = useTellResult();
  const { isSubmitting, submit } = useSubmission();
  const fields = useFields({ name: saved }, ({ name }) => ({
    name: name.trim() ? undefined : 'Enter a name',
  }));

  const save = (name: string) =>
    retryOnce(() =>
      askBank(
        () => rename({ variables: { name } }),
        ({ account }) => account,
      ),
    );
  const tellFailure = () => tell('failure', 'The name could not be saved');
  const { trackOutcome } = useFormGuard({
    hasChanges: fields.hasChanges,
    isSubmitting,
    undo: {
      // Returns a boolean and not "done", so that the form can be submitted again if it stays open.
      run: async () => !!(await submit(async () => (await save(saved)).status === 'done')),
      tellFailure,
    },
  });

  async function send() {
    const answer = trackOutcome(await submit(() => save(fields.values.name.trim())));
    if (answer?.status === 'done') close();
    else if (answer && answer.status !== 'cancelled') {
      const [refusal] = answer.userErrors;
      if (refusal) fields.setErrors({ name: refusal.message });
      else tellFailure();
    }
  }

  return (
    <>
      <TextField label="Name" {...fields.propsOf('name')} />
      <Button loading={isSubmitting} onPress={() => fields.validate() && send()}>
        Save
      </Button>
    </>
  );
}

const Stack = createNativeStackNavigator();
function Main() {
  useLeaveGuard(true, async () => false);
  return null;
}
async function open(...answers: typeof bank.answers) {
  bank = { name: 'Savings', answers };
  await render(
    <KitTestRoot>
      <VendrixIdentityContext value={{} as IdentityContextValue}>
        <NavigationContainer
          ref={navigationRef as never}
          initialState={{ index: 1, routes: [{ name: 'Main' }, { name: 'Form' }] }}
        >
          <DialogProvider>
            <ToastProvider>
              <Stack.Navigator>
                <Stack.Screen name="Main" component={Main} />
                <Stack.Screen name="Form" component={RenameAccount} />
              </Stack.Navigator>
            </ToastProvider>
          </DialogProvider>
        </NavigationContainer>
      </VendrixIdentityContext>
    </KitTestRoot>,
  );
}
const page = () => navigationRef.getCurrentRoute()?.name;
const press = (name: string) => userEvent.press(screen.getByRole('button', { name }));
async function type(name: string) {
  await userEvent.clear(screen.getByLabelText(/^Name/));
  await userEvent.type(screen.getByLabelText(/^Name/), name);
}

test('an error is shown below its field until that is changed', async () => {
  await open('no', 'yes');
  await type(' ');
  await press('Save');
  expect(await screen.findByText('Enter a name')).toBeVisible();

  await type('Taxes');
  await press('Save');
  expect(await screen.findByText('This name is taken')).toBeVisible();
  // The bank's error stays when the field only loses focus.
  await fireEvent(screen.getByLabelText(/^Name/), 'blur');
  expect(screen.getByText('This name is taken')).toBeVisible();
  await fireEvent.changeText(screen.getByLabelText(/^Name/), 'Rent');
  expect(screen.queryByText('This name is taken')).not.toBeOnTheScreen();
  await press('Save');
  expect([page(), bank.name]).toEqual(['Main', 'Rent']);
});

test('discarding after a lost answer reverts the change at the bank', async () => {
  await open('lost', 'lost');
  await type('Rent');
  await press('Save');
  expect([page(), bank.name]).toEqual(['Form', 'Rent']);
  await act(async () => navigationRef.goBack());
  await press('Discard');
  expect([page(), bank.name]).toEqual(['Main', 'Savings']);
});

test('after discarding, a form that another screen keeps open can be saved again', async () => {
  await open('lost', 'lost');
  await type('Rent');
  await press('Save');
  await act(async () => void requestToLeave());
  // The failure message is read first.
  await userEvent.press(await screen.findByRole('button', { name: 'Discard' }));
  expect([page(), bank.name]).toEqual(['Form', 'Savings']);
  await press('Save');
  expect([page(), bank.name]).toEqual(['Main', 'Rent']);
});

test('if the change can’t be reverted, the user reads that it may have been saved', async () => {
  await open('lost', 'lost', 'no', 'no');
  await type('Rent');
  await press('Save');
  await act(async () => navigationRef.goBack());
  await press('Discard');
  expect(page()).toBe('Form');
  await act(async () => navigationRef.goBack());
  expect(screen.getByText(/^Your changes may have been saved/)).toBeVisible();
  await press('Discard');
  expect([page(), bank.name]).toEqual(['Main', 'Rent']);
});

test('fields that were reset to other values have no changes', async () => {
  const { result } = await renderHook(() => useFields({ name: 'Savings' }, () => ({})));
  await act(async () => result.current.reset({ name: 'Taxes' }));
  expect(result.current.hasChanges).toBe(false);
  await act(async () => result.current.change({ name: 'Savings' }));
  expect(result.current.hasChanges).toBe(true);
});
