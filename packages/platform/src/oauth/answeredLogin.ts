import { http } from '../http/http';
import { login } from './simulatedLogin';

/** Fills in the sign-in page as the simulated user would, where there is no browser to show it. */
export async function answerLogin(url: string): Promise<string | undefined> {
  const choice = login.get();
  const answer = typeof choice === 'string' ? { answer: choice } : { answer: 'signIn', ...choice };
  const response = await http.fetch(url, {
    method: 'POST',
    headers: { accept: 'application/json', 'content-type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams(answer).toString(),
  });
  return (await response.json()).url;
}
