import { alert } from '../alert/alert';
import { biometryAnswer } from './simulatedBiometry';

const refusal = (message: string) =>
  Object.assign(new Error(message), { code: 'E_AUTHENTICATION_FAILED' });

/** The system's prompt for the phone's owner. Resolves when it was them; rejects in every other case. */
export async function askForOwner({ title = '', subtitle = '', cancel = 'Cancel' }): Promise<void> {
  const answer = biometryAnswer.get();
  const given =
    answer === 'ask'
      ? await new Promise((resolve) =>
          alert(title, subtitle, [
            { text: cancel, style: 'cancel', onPress: () => resolve('cancel') },
            { text: 'Wrong finger', onPress: () => resolve('fail') },
            { text: 'Touch sensor', onPress: () => resolve('confirm') },
          ]),
        )
      : answer;
  if (given === 'cancel') throw refusal('The owner cancelled the prompt');
  if (given === 'fail') throw refusal('The phone did not recognise its owner');
}
