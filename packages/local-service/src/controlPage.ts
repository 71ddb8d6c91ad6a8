import { html, raw } from 'hono/html';
import { bankEvents } from './bank/days';
import { controlGroups } from './controlGroups';
import { faults, fileFaults, fileKinds } from './faults';
import type { Person } from './people';
import { inScript } from './webPage';
import type { World } from './world';

const inWords = (name: string) =>
  name
    .replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`)
    .replace(/^./, (letter) => letter.toUpperCase());
function valueInWords(value: unknown): string {
  if (value === undefined) return 'as usual';
  if (Array.isArray(value)) return `next: ${value.map(valueInWords).join(', ')}`;
  if (typeof value === 'boolean') return value ? 'yes' : 'no';
  return inWords(String(value)).toLowerCase();
}
/** A list that has been used up no longer applies. */
const left = <Fault>(fault: Fault | Fault[] | undefined) =>
  Array.isArray(fault) && fault.length === 0 ? undefined : fault;

interface Choice {
  /** Where the change goes, as the path to a control: `["files", "pdf"]`. */
  path: string[];
  label: string;
  now: unknown;
  choices: readonly unknown[];
}

const select = ({ path, label, now, choices }: Choice) => {
  const known = choices.includes(now) ? choices : [now, ...choices];
  // What is called "usual" differs from one business to the next.
  const isUsual = now === choices[0] || choices[0] === 'usual';
  return html`<label class="${isUsual ? '' : 'set'}" title="${path.join('.')}">
    ${label}
    <select data-path="${JSON.stringify(path)}">
      ${known.map((choice) => html`<option value="${JSON.stringify(choice) ?? ''}" ${choice === now ? 'selected' : ''}>${valueInWords(choice)}</option>`)}
    </select>
  </label>`;
};

const style = raw(`
  * { box-sizing: border-box; }
  body { margin: 0; font: 14px/20px Inter, system-ui, sans-serif; color: #1a1c1f; background: #f4f5f7; }
  header { position: sticky; top: 0; z-index: 1; display: flex; flex-wrap: wrap; gap: 8px 12px; align-items: center;
    padding: 12px 24px; background: #12312b; color: #fff; }
  h1 { margin: 0; font-size: 17px; line-height: 24px; }
  header select { max-width: none; margin-right: auto; }
  main { columns: 320px; column-gap: 16px; max-width: 1400px; margin: 0 auto; padding: 20px 24px 48px; }
  section { break-inside: avoid; margin: 0 0 16px; padding: 16px 20px; border-radius: 16px; background: #fff; }
  h2 { margin: 0 0 8px; font-size: 15px; line-height: 20px; }
  p { margin: 0 0 10px; color: #5c6168; }
  label { display: flex; justify-content: space-between; align-items: center; gap: 12px; min-height: 36px; }
  label + label { border-top: 1px solid #eceef0; }
  label.set { font-weight: 600; color: #8a4b00; }
  label.set select { border-color: #d98a2b; background: #fff6e9; }
  select, input, button { font: inherit; height: 30px; padding: 0 8px; color: #1a1c1f; border: 1px solid #c9cdd3;
    border-radius: 8px; background: #fff; max-width: 190px; }
  input[type=checkbox] { height: auto; }
  button { cursor: pointer; font-weight: 500; max-width: none; }
  button:hover { background: #eef3f1; }
  :focus-visible { outline: 2px solid #2f8f78; outline-offset: 1px; }
  .events { display: grid; gap: 6px; }
  .events button { display: flex; justify-content: space-between; align-items: center; text-align: left; }
  output { color: #1d6b57; font-weight: 600; }
  output.problem { color: #93231a; }`);

/** Every change is sent at once; then the page is drawn anew, since one control may move another. */
const script = raw(`
  const send = (address, method, body) =>
    fetch(address, { method, body: JSON.stringify({ person, ...body }) });

  async function draw() {
    const focused = document.activeElement?.id;
    const page = await (await fetch(location.href)).text();
    const fresh = new DOMParser().parseFromString(page, 'text/html');
    document.querySelector('main').replaceWith(fresh.querySelector('main'));
    document.getElementById(focused)?.focus();
  }

  async function change(path, value) {
    const [name, part] = path;
    const now = await (await send('control', 'PUT', {})).json();
    const answer = await send('control', 'PUT', { [name]: part ? { ...now[name], [part]: value } : value });
    await draw();
    tell('once', answer.ok ? '' : await answer.text(), !answer.ok);
  }

  function tell(id, text, isProblem) {
    const output = document.getElementById(id);
    output.textContent = text;
    output.className = isProblem ? 'problem' : '';
  }

  document.addEventListener('change', ({ target }) => {
    if (target.name === 'person') location.search = new URLSearchParams({ person: target.value });
    if (target.dataset.path)
      change(JSON.parse(target.dataset.path), target.value ? JSON.parse(target.value) : undefined);
  });
  document.addEventListener('click', async ({ target }) => {
    const { event } = target.closest('button')?.dataset ?? {};
    if (!event) return;
    const business = document.querySelector('[name=business]').value || undefined;
    const { changed } = await (await send('happen', 'POST', { event, business })).json();
    await draw();
    document.querySelector('[name=business]').value = business ?? '';
    tell(event, changed || 'nothing to do', !changed);
  });
  document.addEventListener('submit', (event) => {
    event.preventDefault();
    const { request, fault } = event.target;
    const group = fileKinds.includes(request.value) ? 'files' : 'operations';
    change([group, request.value], [JSON.parse(fault.value)]);
  });
  document.getElementById('usual').addEventListener('click', async () => {
    await fetch('control?' + new URLSearchParams({ person }), { method: 'DELETE' });
    draw();
  });`);

/** The page on which developers change what happens to a sample person. */
export async function controlPage(world: World, person: Person) {
  // Imported here, since most runs of the service never show this page.
  const { appOperations } = await import('./bank/appOperations');
  const controls = world.controls(person);
  const { files, operations } = controls;
  const single = [...new Set<unknown>([...faults, ...fileFaults])].slice(1);
  return html`<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>What happens to ${person.email}</title>
    <style>${style}</style>
  </head>
  <body>
    <header>
      <h1>What happens to</h1>
      <select name="person" aria-label="Person">
        ${world.people.map(({ email }) => html`<option ${email === person.email ? 'selected' : ''}>${email}</option>`)}
      </select>
      <button id="usual">All as usual</button>
    </header>
    <main>
      <section>
        <h2>Time passes at the bank</h2>
        <label>In
          <select name="business">
            <option value="">all businesses</option>
            ${world.bank.businessesOf(person).map(({ name, publicUuid }) => html`<option value="${publicUuid}">${name}</option>`)}
          </select>
        </label>
        <div class="events">
          ${bankEvents.map(({ id, label }) => html`<button data-event="${id}">${label}<output id="${id}"></output></button>`)}
        </div>
      </section>
      ${controlGroups.map(
        (group) => html`<section>
          <h2>${group.title}</h2>
          ${Object.entries(group.choices).map(([name, choices]) =>
            select({
              path: [name],
              label:
                ('labels' in group && group.labels[name as keyof typeof group.labels]) ||
                inWords(name),
              now: controls[name as keyof typeof controls],
              choices,
            }),
          )}
        </section>`,
      )}
      <section>
        <h2>Files and pages</h2>
        ${fileKinds.map((kind) => select({ path: ['files', kind], label: inWords(kind), now: left(files[kind]) ?? 'ok', choices: fileFaults }))}
      </section>
      <section>
        <h2>The next request</h2>
        <p>Something happens to one request and to no later one.</p>
        <form>
          <label>Request <input name="request" list="requests" placeholder="GetWalletV3" required /></label>
          <datalist id="requests">
            ${[...fileKinds, ...appOperations.map(({ name }) => name)].map((name) => html`<option>${name}</option>`)}
          </datalist>
          <label>What becomes of it
            <select name="fault">${single.map((fault) => html`<option value="${JSON.stringify(fault)}">${valueInWords(fault)}</option>`)}</select>
          </label>
          <button>Set</button> <output id="once"></output>
        </form>
        ${Object.entries(operations)
          .filter(([, fault]) => left(fault))
          .map(([name, fault]) =>
            select({
              path: ['operations', name],
              label: name,
              now: fault,
              choices: [undefined, ...faults],
            }),
          )}
      </section>
    </main>
    <script>
      const person = ${inScript(person.email)};
      const fileKinds = ${inScript(fileKinds)};
      ${script}
    </script>
  </body>
</html>`;
}
