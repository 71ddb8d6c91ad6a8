import { Hono } from 'hono';
import type { AdminPage, InStore } from '../../adminPage';
import { webPage } from '../../webPage';

/** The empty page on which the app's web views wait. */
export const page: AdminPage = () =>
  new Hono<InStore>().get('/store/:store/cached-web-view', (c) => c.html(webPage('', '')));
