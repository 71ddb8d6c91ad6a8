/** Outlined, like the glyphs of the icon library. */
export const lineGlyphs = {
  'alert-diamond': 'M12 2.5L21.5 12L12 21.5L2.5 12zM12 8v4.5M12 16h.01',
  'cancel-credit-card':
    'M22 11V7a2 2 0 0 0-2-2H4a2 2 0 0 0-2 2v10a2 2 0 0 0 2 2h8M2 10h20M16 15l5 5M21 15l-5 5',
  'legacy-x-small': 'M8 8l8 8M16 8l-8 8',
} as const;

const disc = 'M12 2a10 10 0 1 0 0 20a10 10 0 1 0 0-20z';

/**
 * Filled shapes, drawn beside the outlined ones on the same grid of 24. Overlaps are left open, so
 * that a sign inside a disc shows what is behind it.
 */
export const solidGlyphs = {
  'alert-circle-filled': `${disc}M11 7h2v6h-2zM12 15a1.25 1.25 0 1 0 0 2.5a1.25 1.25 0 1 0 0-2.5z`,
  'camera-filled':
    'M9.2 4h5.6l1.7 3H20a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H4a2 2 0 0 1-2-2V9a2 2 0 0 1 2-2h3.5zM12 9.5a3.7 3.7 0 1 0 0 7.4a3.7 3.7 0 1 0 0-7.4z',
  'caret-down': 'M6.5 9.5h11L12 15.5z',
  'caret-up': 'M6.5 14.5h11L12 8.5z',
  'check-circle-filled': `${disc}M10.6 16.2l6.2-6.6l-1.5-1.4l-4.7 5l-2.1-2.1l-1.4 1.4z`,
  'circle-filled': disc,
  'clock-filled': `${disc}M11 6h2v5.5l3.6 2.1l-1 1.7l-4.6-2.7z`,
  'info-filled': `${disc}M11 11h2v6h-2zM12 6.6a1.25 1.25 0 1 0 0 2.5a1.25 1.25 0 1 0 0-2.5z`,
  'minus-circle-filled': `${disc}M7.5 11h9v2h-9z`,
  'now-filled': `${disc}M12 8.6a3.4 3.4 0 1 0 0 6.8a3.4 3.4 0 1 0 0-6.8z`,
  vendrix: 'M2.5 4.5h5.2l4.3 9.4l4.3-9.4h5.2L14.4 19.5H9.6z',
  'wallet-filled':
    'M5 3h12a2 2 0 0 1 2 2v1H5.2a1 1 0 0 0 0 2H20a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a3 3 0 0 1-3-3V6a3 3 0 0 1 3-3zM17 12.9a1.6 1.6 0 1 0 0 3.2a1.6 1.6 0 1 0 0-3.2z',
  'x-circle-filled': `${disc}M8.5 7.1L12 10.6l3.5-3.5l1.4 1.4L13.4 12l3.5 3.5l-1.4 1.4L12 13.4l-3.5 3.5l-1.4-1.4l3.5-3.5l-3.5-3.5z`,
} as const;
