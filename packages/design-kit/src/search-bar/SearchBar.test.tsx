import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { KitTestRoot } from '../testRoot';
import { SearchBar } from './SearchBar';

test('what was typed can be cleared', () => {
  function Search() {
    const [query, setQuery] = useState('');
    return <SearchBar query={query} setQuery={setQuery} />;
  }
  render(<Search />, { wrapper: KitTestRoot });
  const field = screen.getByLabelText('Search');
  expect(screen.queryByRole('button', { name: 'Clear' })).not.toBeOnTheScreen();
  fireEvent.changeText(field, 'rent');
  fireEvent.press(screen.getByRole('button', { name: 'Clear' }));
  expect(field).toHaveDisplayValue('');
});
