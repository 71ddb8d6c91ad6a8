import { mapFilePathToFileContentType } from './checkImageFile';

test.each([
  ['/cache/front.JPG', 'JPEG'],
  ['/cache/front.Jpeg', 'JPEG'],
  ['/cache/front.jpg?x=1.heic', 'JPEG'],
  ['/cache/front.png#1', 'PNG'],
  ['/cache/scan.pdf', 'PDF'],
  ['/cache/front.HEIC', undefined],
  ['/cache/front.', undefined],
  ['/cache.png/front', undefined],
])('the bank takes %s as %s', (path, contentType) => {
  expect(mapFilePathToFileContentType(path)).toBe(contentType);
});
