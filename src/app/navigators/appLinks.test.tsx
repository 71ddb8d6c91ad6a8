import appConfig from '../../../app.json';
import { productionRoutes } from './productionRoutes.generated';

const claimed = appConfig.expo.android.intentFilters.flatMap(({ data }) => data);
const opensApp = (link = '') =>
  claimed.some(({ path, pathPrefix }) =>
    pathPrefix ? `/${link}`.startsWith(pathPrefix) : `/${link}` === path,
  );

test('Android opens the app for links to its pages, and the browser for documents of the bank', () => {
  const browserPages = productionRoutes
    .filter(({ path, linkable }) => path && linkable !== false && !opensApp(path))
    .map(({ name }) => name);
  expect(browserPages).toEqual(['Gallery']);
  expect(opensApp('')).toBe(true);
  const documents = ['documents/1/agreements/2', 'terms/fundara-line.pdf', 'cardholder.pdf'];
  expect(documents.filter(opensApp)).toEqual([]);
});
