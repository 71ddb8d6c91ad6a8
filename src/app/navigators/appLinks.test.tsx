import appConfig from '../../../app.json';
import { productionRoutes } from './productionRoutes.generated';

const prefixes = appConfig.expo.android.intentFilters.flatMap(({ data }) =>
  data.map(({ pathPrefix }) => pathPrefix),
);
const opensApp = (path = '') => prefixes.some((prefix) => `/${path}`.startsWith(prefix));

test('Android opens the app for links to its pages, and the browser for documents of the bank', () => {
  const browserPages = productionRoutes
    .filter(({ path, linkable }) => path && linkable !== false && !opensApp(path))
    .map(({ name }) => name);
  expect(browserPages).toEqual(['Gallery']);
  expect(opensApp('documents/1/agreements/2')).toBe(false);
});
