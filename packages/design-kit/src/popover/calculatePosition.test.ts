import { calculatePosition } from './calculatePosition';

const button = { x: 100, y: 100, width: 200, height: 40 };
const screen = {
  screenWidth: 360,
  screenHeight: 800,
  screenPadding: 8,
  safeAreaTop: 30,
  safeAreaBottom: 24,
};

// Of the 660 points below the button, 72 are kept free at the bottom and 8 are the gap.
test.each([
  ['the last one that fits below', button, 580, { top: 148, right: 60 }],
  ['too high for below', { ...button, y: 650 }, 581, { top: 61, right: 60 }],
  ['too high for either side', button, 581, { top: 38, right: 60 }],
  ['a button at the right edge', { ...button, x: 160 }, 100, { top: 148, right: 8 }],
  ['a narrow one at the left edge', { ...button, x: 0, width: 10 }, 100, { top: 148, right: 344 }],
])('%s', (_, activatorMeasurements, contentHeight, place) => {
  expect(
    calculatePosition({
      ...screen,
      activatorMeasurements,
      contentHeight,
      popoverSpacing: 8,
      platformBottomSpacing: 40,
    }),
  ).toEqual(place);
});
