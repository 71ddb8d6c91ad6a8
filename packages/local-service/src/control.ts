import { Hono } from 'hono';
import { html } from 'hono/html';
import { streamSSE } from 'hono/streaming';
import { changeControls, controlChoices } from './controls';
import type { World } from './world';

/**
 * Makes things happen to the sample people: `PUT /__dev/control` with
 * `{"person": "owner@harbor.example", "stepUp": "push"}`, or by hand on its page. `DELETE` ends it all.
 */
export const createControl = (world: World) =>
  new Hono()
    .get('/control', (c) => c.html(controlPage(world)))
    .put('/control', async (c) => {
      const { person: email, ...changes } = await c.req.json();
      const person = world.person(String(email));
      if (!person) return c.text(`Nobody here is called ${email}.`, 400);
      const problem = changeControls(world.controls(person), changes);
      return problem ? c.text(problem, 400) : c.json(world.controls(person));
    })
    .delete('/control', (c) => {
      world.resetControls();
      return c.body(null, 204);
    })
    .put('/minimum-version', async (c) => {
      world.minimumVersion = (await c.req.text()).trim();
      return c.body(null, 204);
    })
    .post('/push', async (c) => {
      const { token, ...message } = await c.req.json();
      world.push.send(String(token), { data: {}, ...message });
      return c.body(null, 204);
    })
    .get('/push', (c) =>
      streamSSE(c, async (stream) => {
        const ended = new Promise<void>((resolve) => stream.onAbort(resolve));
        const stop = world.push.listen(c.req.query('token') ?? '', (message) =>
          stream.writeSSE({ data: JSON.stringify(message) }),
        );
        await ended;
        stop();
      }),
    );

const words = (name: string) => name.replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

const controlPage = (world: World) => html`<!doctype html>
  <meta name="viewport" content="width=device-width, initial-scale=1" />
  <title>What happens to whom</title>
  <style>
    body { font: 15px/22px system-ui, sans-serif; max-width: 860px; margin: 40px auto; padding: 0 20px; }
    table { border-collapse: collapse; width: 100%; }
    th, td { text-align: left; padding: 8px 12px 8px 0; border-bottom: 1px solid #e3e5e8; }
    th:first-letter { text-transform: uppercase; }
    select, input, button { font: inherit; padding: 4px; }
    p { color: #5c6168; }
  </style>
  <h1>What happens to whom</h1>
  <p>Every change counts at once, for the next request of that person.</p>
  <table>
    <tr><th></th>${world.people.map((person) => html`<th>${person.email}</th>`)}</tr>
    ${Object.entries(controlChoices).map(
      ([name, choices]) => html`<tr>
        <th>${words(name)}</th>
        ${world.people.map((person) => {
          const now = world.controls(person)[name as keyof typeof controlChoices];
          return html`<td>
            <select data-person="${person.email}" data-name="${name}" aria-label="${words(name)}, ${person.email}">
              ${choices.map(
                (choice) =>
                  html`<option value="${JSON.stringify(choice)}" ${choice === now ? 'selected' : ''}>${String(choice)}</option>`,
              )}
            </select>
          </td>`;
        })}
      </tr>`,
    )}
  </table>
  <h2>Single requests</h2>
  <p>An operation by its name, in place of what “bank” says: for all its requests, or for the next one.</p>
  <form>
    <select name="person" aria-label="Person">${world.people.map(({ email }) => html`<option>${email}</option>`)}</select>
    <input name="operation" placeholder="GetWalletV3" aria-label="Operation" required />
    <select name="fate" aria-label="What becomes of it">
      ${controlChoices.bank.map((fate) => html`<option value="${JSON.stringify(fate)}">${fate}</option>`)}
    </select>
    <label><input name="once" type="checkbox" checked /> once</label>
    <button>Set</button> <output></output>
  </form>
  <script>
    document.querySelector('form').addEventListener('submit', async (event) => {
      event.preventDefault();
      const { person, operation, fate, once } = event.target;
      const value = JSON.parse(fate.value);
      const operations = { [operation.value]: once.checked ? [value] : value };
      const body = JSON.stringify({ person: person.value, operations });
      const answer = await fetch('control', { method: 'PUT', body });
      event.target.querySelector('output').value = answer.ok ? 'Done' : await answer.text();
    });
    document.querySelector('table').addEventListener('change', ({ target }) =>
      fetch('control', {
        method: 'PUT',
        body: JSON.stringify({
          person: target.dataset.person,
          [target.dataset.name]: JSON.parse(target.value),
        }),
      }),
    );
  </script>`;
