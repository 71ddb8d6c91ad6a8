import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import { type AdminPage, type InStore, notFound } from '../../adminPage';
import type { BankBusiness } from '../../bank/BankBusiness';
import { transferFees } from '../../bank/money';
import { usd, webPage } from '../../webPage';

/** What the assistant knows, by the words that a question has. */
const answers: [about: RegExp, answer: (business: BankBusiness) => string][] = [
  [
    /\b(wires?|fees?|costs?)\b/i,
    () =>
      `A wire costs ${usd(transferFees.US_DOMESTIC_WIRE)}, one abroad ${usd(transferFees.INTERNATIONAL_WIRE)}. Other transfers are free.`,
  ],
  [
    /\b(money|balances?|accounts?|have)\b/i,
    ({ ledger }) => `You have ${usd(ledger.balance())} in your accounts.`,
  ],
];
const noAnswer = 'I only know what you have and what transfers cost. A person knows more.';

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
  byId('ask').onclick = async () => {
    byId('answer').textContent = 'One moment…';
    const route = location.pathname + '/answer?question=' + encodeURIComponent(question.value);
    const answer = await fetch(route).catch(() => undefined);
    if (answer?.status === 401) {
      // The page is signed in when it loads anew, and asks again.
      sessionStorage.setItem('question', question.value);
      return window.leaveFor?.(location.href) || location.reload();
    }
    const text = answer?.ok && (await answer.text().catch(() => ''));
    byId('answer').textContent = text || 'Please try again in a moment.';
  };
  const unanswered = sessionStorage.getItem('question');
  if (unanswered) {
    sessionStorage.removeItem('question');
    question.value = unanswered;
    byId('ask').click();
  }
  byId('settings').onclick = () => ask('kivaro-open-settings');
  byId('clear').onclick = () => ask('kivaro-dismiss-request');
  byId('leave').onclick = () => ask('kivaro-close');`);

/** The assistant. It has few answers, but knows its way around the app. */
export const page: AdminPage = (world) =>
  new Hono<InStore>()
    .use('/banking/:business/kivaro/*', async (c, next) => {
      const own = world.bank.businessesOf(c.get('session').person);
      const business = own.find(({ publicUuid }) => publicUuid === c.req.param('business'));
      if (!business) return notFound(c);
      c.set('business', business);
      await next();
    })
    .get('/banking/:business/kivaro/answer', (c) => {
      const [, answer] = answers.find(([about]) => about.test(c.req.query('question') ?? '')) ?? [];
      return c.text(answer?.(c.get('business')) ?? noAnswer);
    })
    .get('/banking/:business/kivaro', (c) =>
      c.html(
        webPage(
          'Kivaro',
          html`<style>
            main { padding-top: calc(24px + var(--rn-safe-area-top, 0px)); }
            textarea { display: block; width: 100%; margin-top: 6px; padding: 12px; font: inherit; }
            /* All of it fits above a keyboard. */
            button { padding: 10px; margin-top: 4px; }
            #answer { margin: 8px 0; color: inherit; }
          </style>
          <div class="_ChatContainer">
            <div style="max-height: 480px">
              <h1>How can I help?</h1>
              <p id="place" role="status"></p>
              <label>Your question<textarea name="kivaroMessage"></textarea></label>
              <button id="ask" class="main">Ask</button>
              <p id="answer" role="status"></p>
              <button data-to="/wallet">Show my accounts</button>
              <button data-to="mailto:help@ledgora.localhost">Write to a person</button>
              <button id="clear">Clear the question</button>
              <button id="settings">Settings of this app</button>
              <button id="close">Close</button>
              <button id="leave" class="quiet">Not now</button>
            </div>
          </div>
          <script>${script}</script>`,
        ),
      ),
    );
