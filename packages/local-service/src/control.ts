import { Hono } from 'hono';
import { streamSSE } from 'hono/streaming';
import { bankEvents } from './bank/days';
import { controlPage } from './controlPage';
import { changeControls, usualControls } from './controls';
import type { World } from './world';

/**
 * Changes what happens to the sample people: `PUT /__dev/control` with `{"person":
 * "owner@harbor.example", "stepUp": "push"}`, or by hand on its page, which shows the person who
 * signed in last. `DELETE` resets the controls of one `?person=` or of all. `POST /__dev/happen`
 * with `{"person": …, "event": "shipCards"}` triggers an event at the bank.
 */
export const createControl = (world: World) =>
  new Hono()
    .get('/control', async (c) => {
      const person = world.person(c.req.query('person') ?? '');
      if (person) return c.html(await controlPage(world, person));
      const email = world.sessions.latestPerson?.email ?? 'owner@harbor.example';
      return c.redirect(`control?${new URLSearchParams({ person: email })}`);
    })
    .put('/control', async (c) => {
      const { person: email, ...changes } = await c.req.json();
      const person = world.person(String(email));
      if (!person) return c.text(`Nobody here is called ${email}.`, 400);
      const problem = changeControls(world.controls(person), changes);
      return problem ? c.text(problem, 400) : c.json(world.controls(person));
    })
    .delete('/control', (c) => {
      const person = world.person(c.req.query('person') ?? '');
      if (person) Object.assign(world.controls(person), usualControls());
      else world.resetControls();
      return c.body(null, 204);
    })
    .post('/happen', async (c) => {
      const { person: email, event: id, business } = await c.req.json();
      const person = world.person(String(email));
      const event = bankEvents.find((known) => known.id === id);
      if (!person || !event) return c.text(`${id} can't happen to ${email}.`, 400);
      return c.json({ changed: event.run(world.bank, person, business) });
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
