import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import { type AdminPage, type InStore, notFound } from '../../adminPage';
import { webPage } from '../../webPage';

const script = raw(`
  const byId = (id) => document.getElementById(id);
  const ask = (action) => {
    const event = new CustomEvent('kivaro-action', { detail: { action } });
    dispatchEvent(event);
  };
  const question = document.querySelector('textarea');

  inApp((app, here, keep) =>
    app.setKivaro({
      async init(callbacks) {
        keep(callbacks);
        document.querySelectorAll('[data-to]').forEach((button) => {
          button.onclick = () => callbacks.navigate(button.dataset.to);
        });
        byId('close').onclick = () => callbacks.closeKivaro();
        await callbacks.setChat({
          async onChatOpen() {
            const { pageTitle, pagePath } = await callbacks.getKivaroPageContext();
            byId('place').textContent = 'You came from ' + pageTitle + ' (' + pagePath + ').';
          },
          onChatClose() {
            byId('place').textContent = '';
          },
        });
      },
    }),
  );
  byId('settings').onclick = () => ask('kivaro-open-settings');
  byId('clear').onclick = () => ask('kivaro-dismiss-request');
  byId('leave').onclick = () => ask('kivaro-close');`);

/** The assistant. It knows no answers, but its way around the app. */
export const page: AdminPage = (world) =>
  new Hono<InStore>().get('/banking/:business/kivaro', (c) => {
    const own = world.bank.businessesOf(c.get('session').person);
    if (!own.some(({ publicUuid }) => publicUuid === c.req.param('business'))) return notFound(c);
    return c.html(
      webPage(
        'Kivaro',
        html`<style>
            main { padding-top: calc(24px + var(--rn-safe-area-top, 0px)); }
            textarea { display: block; width: 100%; margin-top: 6px; padding: 12px; font: inherit; }
          </style>
          <div class="_ChatContainer">
            <div style="max-height: 480px">
              <h1>How can I help?</h1>
              <p id="place" role="status"></p>
              <label>Your question<textarea name="kivaroMessage"></textarea></label>
              <button data-to="/wallet" class="main">Show my accounts</button>
              <button data-to="mailto:help@ledgora.localhost">Write to a person</button>
              <button id="clear">Clear the question</button>
              <button id="settings">Settings of this app</button>
              <button id="close">Close</button>
              <button id="leave" class="quiet">Not now</button>
            </div>
          </div>
          <script>${script}</script>`,
      ),
    );
  });
