import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import type { AdminPage, InStore } from '../../adminPage';
import { createPdf } from '../../bank/documents';
import { webPage } from '../../webPage';

const sales = 'day,amount\n2026-01-02,18.40\n2026-01-03,42.00\n';

const script = raw(`
  const byId = (id) => document.getElementById(id);
  const say = (text) => (byId('said').textContent = text);

  inApp((app, { pathname }) => {
    const here = { pathname };
    byId('title').onclick = () => app.setTitleBar({ title: 'Another title' }, here);
    byId('odd').onclick = () => app.setTitleBar({ title: { text: 'Odd' } }, here);
    byId('dirty').onclick = () => app.setDirty(true, here);
    byId('blocking').onclick = async () => {
      await app.setBlocking(true);
      setTimeout(() => app.setBlocking(false), 1500);
    };

    const note = byId('note');
    const rest = async (text, value) => {
      note.value = value;
      say(text);
      await app.setContextualSaveBar(null, here);
    };
    let saved = '';
    note.oninput = () =>
      app.setContextualSaveBar(
        {
          saveAction: { onAction: () => rest('Saved: ' + (saved = note.value), saved) },
          discardAction: { onAction: () => rest('Discarded', saved) },
        },
        here,
      );

    // A modal is a part of this page. The app shows it in a screen of its own.
    const modal = byId('modal');
    let last = 1;
    let page = 0;
    const describe = (open) => ({ id: 'steps', title: 'Step ' + (page + 1), open, onDisappear: close });
    const draw = () => {
      modal.hidden = false;
      byId('rest').hidden = true;
      byId('step').textContent = 'Step ' + (page + 1) + ' of ' + last;
      byId('next').hidden = page + 1 === last;
    };
    async function close() {
      modal.hidden = true;
      byId('rest').hidden = false;
      page = 0;
      say('The modal is closed');
    }
    const move = async (navigation, to) => {
      page = to;
      draw();
      await app.modalNavigation.set({
        page,
        navigation,
        onAppear: async () => {},
        onDisappear: async (count) => move('POP', page - count),
      });
      await app.setModal(describe(true), { pathname, modalId: 'steps' });
    };
    const open = (pages) => async () => {
      last = pages;
      draw();
      await app.setModal(describe(true), { pathname, modalId: 'steps' });
    };
    byId('one').onclick = open(1);
    byId('three').onclick = open(3);
    byId('next').onclick = () => move('PUSH', page + 1);
    byId('done').onclick = async () => {
      const closed = describe(false);
      await close();
      await app.setModal(closed, { pathname, modalId: 'steps' });
    };
  });

  byId('reauth').onclick = () => window.ReactNativeWebView?.postMessage('{"action":"reauth"}');
  document.addEventListener('message', ({ data }) => {
    if (data.includes('reauth-complete')) say('Sign-in: ' + JSON.parse(data).status);
  });`);

/** Everything that a page can ask of the app around it, to try it out. */
export const page: AdminPage = () =>
  new Hono<InStore>()
    .get('/store/:store/bench', (c) =>
      c.html(
        webPage(
          'Bench',
          html`<p id="said" role="status">Nothing has happened yet.</p>
            <div id="rest">
              <label>Note<input id="note" /></label>
              <button id="title">Another title</button>
              <button id="odd">A title that is no text</button>
              <button id="dirty">Something is unsaved</button>
              <button id="blocking">Block for a moment</button>
              <button id="one">A modal</button>
              <button id="three">A modal of three pages</button>
              <button id="reauth">Sign in once more</button>
              <p><a href="bench/sales.csv" download="Sales.csv" type="text/csv">Sales as a table</a>
                or <a href="bench/export">an export</a></p>
              <p><a href="bench/sales.pdf" download="Sales.pdf" type="application/pdf">Sales on paper</a>
                or <a href="bench/sales.pdf">in place of a page</a></p>
              <p><a href="data:text/csv,day%2Camount" download="Empty.csv">An empty table</a></p>
              <p><a href="orders">Orders</a></p>
            </div>
            <div id="modal" hidden>
              <h1 id="step"></h1>
              <button id="next" class="main">Next</button>
              <button id="done">Done</button>
            </div>
            <script>${script}</script>`,
        ),
      ),
    )
    // Like most exports, it is stored elsewhere.
    .get('/store/:store/bench/export', (c) =>
      c.redirect('https://pages.ledgora.localhost/sales.csv'),
    )
    .get('/store/:store/bench/sales.csv', (c) => c.body(sales, 200, { 'content-type': 'text/csv' }))
    .get('/store/:store/bench/sales.pdf', (c) =>
      c.body(createPdf(['Sales']), 200, { 'content-type': 'application/pdf' }),
    );
