import type { PickerItem } from './items';
import { filterItems, mapSections, SearchValue } from './search';

const item = (label: string, searchQuery?: string): PickerItem => ({
  value: label,
  label,
  searchQuery,
});
const cat = item('Cat');
const dog = item('Dog');
const animals = [item('Big cat'), item('Scatter'), dog, cat];
const labels = (items: readonly PickerItem[]) => items.map(({ label }) => label);

test.each([
  ['', animals, undefined, ['Big cat', 'Scatter', 'Dog', 'Cat']],
  ['CAT', animals, undefined, ['Cat', 'Big cat']],
  ['CAT', animals, dog, ['Dog', 'Cat', 'Big cat']],
  ['a.c', [item('abc'), item('a.c wallet')], undefined, ['a.c wallet']],
  ['(', [item('a(b)'), item('a (b)')], undefined, ['a(b)']],
  ['-b', [item('a-b'), item('a -b')], undefined, ['a-b']],
  // A later place counts too.
  ['on', [item('Loon on ice')], undefined, ['Loon on ice']],
  ['fr', [item('France', 'paris'), item('Other', SearchValue.Any)], undefined, ['Other']],
  ['paris', [item('Other', '*'), item('France', 'Paris')], undefined, ['France', 'Other']],
])('a search for "%s"', (query, items, selected, found) => {
  expect(labels(filterItems(items, query, selected))).toEqual(found);
});

test('a section without matches disappears with its title', () => {
  const sections = [
    { title: 'Pets', items: [dog, cat] },
    { title: 'Others', items: [item('Cow')] },
  ];
  expect(mapSections({ items: animals, sections, query: 'c' })).toEqual([
    { type: 'header', title: 'Pets' },
    cat,
    { type: 'header', title: 'Others' },
    item('Cow'),
  ]);
  expect(mapSections({ sections, query: 'do' })).toEqual([{ type: 'header', title: 'Pets' }, dog]);
  expect(mapSections({ items: animals, sections: [] })).toEqual([]);
});
