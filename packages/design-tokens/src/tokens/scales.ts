import { createVar, type TokenEntry, type TokenGroup } from './units';

type Steps = readonly string[];

/** A step counts hundredths of 4 px; after a leading zero it is a fraction: "150" is 6 px, "050" 2 px. */
const lengthOf = (step: string) => {
  const units = /^0\d/.test(step) ? Number(`0.${step.slice(1)}`) : Number(step) / 100;
  return `${units * 4}px`;
};
const steps = (text: string): Steps => text.split(' ');
const stepped = (name: string, text: string) =>
  Object.fromEntries(steps(text).map((step) => [`${name}-${step}`, { value: lengthOf(step) }]));
const tokens = (values: Record<string, string>): Record<string, TokenEntry> =>
  Object.fromEntries(Object.entries(values).map(([name, value]) => [name, { value }]));

export const size: Record<string, string> = Object.fromEntries(
  steps(
    '0 0165 025 050 100 150 200 275 300 325 350 400 450 500 550 600 700 750 800 900 1000 1200 1600 2000 2400 2800 3200',
  ).map((step) => [step, lengthOf(step)]),
);

export const border: TokenGroup = {
  ...stepped('border-radius', '0 050 100 150 200 300 400 500 750'),
  'border-radius-full': { value: '9999px' },
  ...stepped('border-width', '0 0165 025 050 100'),
};

export const font: TokenGroup = {
  ...tokens({
    'font-family-sans':
      "'Inter', -apple-system, BlinkMacSystemFont, 'San Francisco', 'Segoe UI', Roboto, 'Helvetica Neue', sans-serif",
    'font-family-mono':
      "ui-monospace, SFMono-Regular, 'SF Mono', Consolas, 'Liberation Mono', Menlo, monospace",
  }),
  ...stepped('font-size', '275 300 325 350 400 450 500 550 600 750 800 900 1000'),
  ...tokens({
    'font-weight-regular': '450',
    'font-weight-medium': '550',
    'font-weight-semibold': '600',
    'font-weight-bold': '650',
    'font-letter-spacing-densest': '-0.0291em',
    'font-letter-spacing-denser': '-0.0166em',
    'font-letter-spacing-dense': '-0.00833em',
    'font-letter-spacing-normal': '0px',
  }),
  ...stepped('font-line-height', '300 400 500 600 700 800 1000 1200'),
};

const sides =
  '0 025 050 100 150 200 300 400 500 600 700 800 900 1000 1200 1600 2000 2400 2800 3200';
export const height: TokenGroup = stepped('height', sides);
export const width: TokenGroup = stepped('width', sides);

export const space: TokenGroup = {
  ...stepped(
    'space',
    '0 025 050 100 150 200 300 400 500 600 700 800 1000 1200 1600 2000 2400 2800 3200',
  ),
  ...tokens({
    'space-button-group-gap': createVar('space-200'),
    'space-card-gap': createVar('space-400'),
    'space-card-padding': createVar('space-400'),
    'space-table-cell-padding': createVar('space-150'),
  }),
};

const fromAbove = `translateY(${createVar('space-100')})`;
const fromBelow = `translateY(calc(${createVar('space-100')} * -1))`;

export const motion: TokenGroup = {
  ...tokens(
    Object.fromEntries(
      steps('0 50 100 150 200 250 300 350 400 450 500 5000').map((ms) => [
        `motion-duration-${ms}`,
        `${ms}ms`,
      ]),
    ),
  ),
  'motion-ease': {
    value: 'cubic-bezier(0.25, 0.1, 0.25, 1)',
    description: 'Answers what a person does: starts quickly and ends calmly. The usual choice.',
  },
  'motion-ease-in': {
    value: 'cubic-bezier(0.42, 0, 1, 1)',
    description: 'Starts slowly and ends at full speed. Use it sparingly.',
  },
  'motion-ease-out': {
    value: 'cubic-bezier(0.19, 0.91, 0.38, 1)',
    description: 'Starts at full speed and ends slowly. Use it sparingly.',
  },
  'motion-ease-in-out': {
    value: 'cubic-bezier(0.42, 0, 0.58, 1)',
    description: 'Starts and ends alike. For movement that nobody asked for.',
  },
  'motion-linear': {
    value: 'cubic-bezier(0, 0, 1, 1)',
    description: 'Keeps its speed. For endless movement such as spinners.',
  },
  ...tokens({
    'motion-keyframes-bounce':
      '{ 0%, 65%, 85% { transform: scale(1) } 75% { transform: scale(0.85) } 82.5% { transform: scale(1.05) } }',
    'motion-keyframes-fade-in': '{ to { opacity: 1 } }',
    'motion-keyframes-pulse':
      '{ 0%, 75% { transform: scale(0.85); opacity: 1 } to { transform: scale(2.5); opacity: 0 } }',
    'motion-keyframes-spin': '{ to { transform: rotate(1turn) } }',
    'motion-keyframes-appear-above': `{ from { transform: ${fromAbove}; opacity: 0 } to { transform: none; opacity: 1 } }`,
    'motion-keyframes-appear-below': `{ from { transform: ${fromBelow}; opacity: 0 } to { transform: none; opacity: 1 } }`,
  }),
};

/** Layers of black below an element: each its vertical offset, blur, spread and alpha. */
const drop = (...layers: [y: number, blur: number, spread: number, alpha: number][]) =>
  layers
    .map(([y, blur, spread, alpha]) => `0px ${y}px ${blur}px ${spread}px rgba(0, 0, 0, ${alpha})`)
    .join(', ');
/** Thin lines and shades inside an element's edges: each its offsets, blur, spread and colour. */
const inset = (
  ...layers: [x: number, y: number, blur: number, spread: number, color: string | number][]
) =>
  layers
    .map(([x, y, blur, spread, shade]) => {
      const color = typeof shade === 'number' ? `rgba(0, 0, 0, ${shade})` : shade;
      return `${x}px ${y}px ${blur}px ${spread}px ${color} inset`;
    })
    .join(', ');

const low = drop(
  [5, 5, -2.5, 0.03],
  [3, 3, -1.5, 0.02],
  [2, 2, -1, 0.02],
  [1, 1, -0.5, 0.03],
  [0.5, 0.5, 0, 0.04],
  [0, 0, 1, 0.06],
);
const light = (alpha: number) => `rgba(255, 255, 255, ${alpha})`;
/** A raised button on a dark or coloured fill: light above, dark below. */
const primaryButton = (top: number, bottom: number) =>
  inset([0, -1, 0, 1, bottom], [0, 0, 0, 1, bottom], [0, 0.5, 0, 1.5, light(top)]);
const pressedFill = inset([0, 3, 0, 0, 0.32], [0, 0, 0, 1, 0.2]);

export const shadow: TokenGroup = tokens({
  'shadow-0': 'none',
  'shadow-100': low,
  'shadow-200': `${drop([8, 10, -5, 0.08])}, ${low}`,
  'shadow-300': drop(
    [16, 16, -8, 0.08],
    [8, 8, -4, 0.05],
    [4, 4, -2, 0.04],
    [2, 2, -1, 0.04],
    [1, 1, -0.5, 0.04],
    [0, 0, 1, 0.06],
  ),
  'shadow-400': drop(
    [24, 24, -12, 0.12],
    [12, 12, -6, 0.07],
    [6, 6, -3, 0.05],
    [3, 3, -1.5, 0.05],
    [1, 1, -0.5, 0.04],
    [0, 0, 1, 0.06],
  ),
  'shadow-500': drop(
    [40, 40, -20, 0.18],
    [20, 20, -10, 0.1],
    [10, 10, -5, 0.07],
    [5, 5, -2.5, 0.06],
    [2, 2, -1, 0.05],
    [1, 1, -0.5, 0.04],
    [0, 0, 1, 0.06],
  ),
  'shadow-600': drop(
    [56, 56, -28, 0.28],
    [28, 28, -14, 0.14],
    [14, 14, -7, 0.1],
    [7, 7, -3.5, 0.07],
    [2, 2, -1, 0.05],
    [0, 0, 1, 0.07],
  ),
  'shadow-bevel-100': inset(
    [1, 0, 0, 0, 0.13],
    [-1, 0, 0, 0, 0.13],
    [0, -1, 0, 0, 0.17],
    [0, 1, 0, 0, 'rgba(204, 204, 204, 0.5)'],
  ),
  'shadow-inset-100': inset([0, 1, 2, 0, 0.1], [0, 0, 0, 1, 0.06]),
  'shadow-inset-200': inset([0, 2, 3, 0, 0.14], [0, 0, 0, 1, 0.08]),
  'shadow-button': inset([0, -1, 0, 0, 0.2], [0, 0, 0, 1, 0.1], [0, 0.5, 0, 1.5, light(1)]),
  'shadow-button-hover': inset([0, -1, 0, 0, 0.24], [0, 0, 0, 1, 0.14]),
  'shadow-button-inset': inset([0, 2, 1, 0, 0.2], [0, 0, 0, 1, 0.12]),
  'shadow-button-primary': primaryButton(0.25, 0.8),
  'shadow-button-primary-hover': `${primaryButton(0.16, 0.9)}, ${drop([0, 0, 1, 0.9])}`,
  'shadow-button-primary-inset': inset([0, 3, 0, 0, 0.9], [0, 0, 0, 1, 0.6]),
  'shadow-button-primary-critical': primaryButton(0.48, 0.2),
  'shadow-button-primary-critical-hover': primaryButton(0.36, 0.28),
  'shadow-button-primary-critical-inset': pressedFill,
  'shadow-button-primary-success': primaryButton(0.44, 0.2),
  'shadow-button-primary-success-hover': primaryButton(0.32, 0.28),
  'shadow-button-primary-success-inset': pressedFill,
  'shadow-border-inset': inset([0, 0, 0, 1, 0.08]),
});

export const zIndex: TokenGroup = tokens({
  'z-index-0': 'auto',
  'z-index-1': '100',
  'z-index-2': '400',
  'z-index-3': '510',
  'z-index-4': '512',
  'z-index-5': '513',
  'z-index-6': '514',
  'z-index-7': '515',
  'z-index-8': '516',
  'z-index-9': '517',
  'z-index-10': '518',
  'z-index-11': '519',
  'z-index-12': '520',
});
