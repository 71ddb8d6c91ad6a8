/*
 * Pins down how parseHtml cuts text into pieces and which markup it drops.
 */
import { parseHtml } from './html';

// Tags are listed outermost first. A lone "<" vanishes but still splits the text in two, and
// &#9999999; stays as written because it lies above the last code point, 0x10ffff.
test.each([
  ['plain &amp; simple', [{ text: 'plain & simple' }]],
  [
    'a <b>bold <i>and</i></b> word',
    [
      { text: 'a ' },
      { text: 'bold ', tags: ['b'] },
      { text: 'and', tags: ['b', 'i'] },
      { text: ' word' },
    ],
  ],
  [
    '<a href="https://x.example/?a=1&amp;b=2">terms</a>',
    [{ text: 'terms', tags: ['a'], href: 'https://x.example/?a=1&b=2' }],
  ],
  ['<p>one</p><ul><li>two</li></ul>', [{ text: 'one' }, { text: '\n• ' }, { text: 'two' }]],
  ['safe<script>alert(1)</script><img onerror=x> text', [{ text: 'safe' }, { text: ' text' }]],
  ['<script>never closed', []],
  ['1 < 2', [{ text: '1 ' }, { text: ' 2' }]],
  ['&#9999999; &#x41;', [{ text: '&#9999999; A' }]],
])('%s', (html, parts) => {
  expect(parseHtml(html)).toEqual(parts);
});
