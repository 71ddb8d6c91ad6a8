import { renderHook, waitFor } from '@testing-library/react-native';
import { getItem, getStoredBusinessKey, saveItem } from '#core/storage';
import { useStoredBusiness } from './useStoredChoice';

test.each([
  [true, 'is kept: it may be on the next page'],
  [false, 'is forgotten'],
])('when the list goes on (%s), a last choice that is not in it %s', async (hasMoreBusinesses) => {
  const key = getStoredBusinessKey('7');
  await saveItem(key, { businessId: 'elsewhere' });
  const search = {
    autoSelect: true,
    userId: '7',
    businesses: [],
    loadingBusinesses: false,
    hasMoreBusinesses,
    onInvalidStoredBusiness: jest.fn(),
  };
  const { result } = await renderHook(() => useStoredBusiness(search));
  await waitFor(() => expect(result.current.status).toBe('ready'));
  expect(!!(await getItem(key))).toBe(hasMoreBusinesses);
  expect(search.onInvalidStoredBusiness).toHaveBeenCalledTimes(hasMoreBusinesses ? 0 : 1);
});
