/*
 * Draws a card as a box with a filled or outlined look, inside a safe area box. With `onPress`,
 * the box sits in a touchable whose pressed flag picks the look; without it, the box is drawn at
 * rest. A place in a stack then takes away the corners and borders on the joined sides.
 */
import type { ReactNode } from 'react';
import { Box, type BoxProps } from '../box';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Touchable, type TouchableProps } from '../touchable';

type Look = Partial<BoxProps>;
const looks = {
  filled: {
    rest: { backgroundColor: 'bg-surface-secondary' },
    pressed: { backgroundColor: 'bg-surface-secondary-active' },
  },
  outlined: {
    rest: { backgroundColor: 'bg-surface', borderWidth: 1, borderColor: 'border' },
    pressed: { backgroundColor: 'bg-surface-active', borderWidth: 1, borderColor: 'border' },
  },
} as const satisfies Record<string, Record<'rest' | 'pressed', Look>>;

const openAbove = {
  borderTopLeftRadius: 'none',
  borderTopRightRadius: 'none',
  borderTopWidth: 0,
} as const;
const openBelow = {
  borderBottomLeftRadius: 'none',
  borderBottomRightRadius: 'none',
  borderBottomWidth: 0,
} as const;
/**
 * `start` is open below, `end` above and `middle` on both sides, so an outlined stack has one
 * border around the whole and no line between cards.
 */
const places = { start: openBelow, middle: { ...openAbove, ...openBelow }, end: openAbove };

export interface CardProps
  extends Pick<TouchableProps, 'accessibilityLabel' | 'onPress' | 'testID'> {
  type: keyof typeof looks;
  /** Its place in a stack of cards that are joined at their edges. */
  positionInList?: keyof typeof places;
  children?: ReactNode;
}

/** The kit's card. A press only changes its colour. */
function PlainCard({ type, positionInList, onPress, children, ...touchable }: CardProps) {
  // A function, because the pressed flag is known only inside the touchable.
  const draw = (pressed: boolean) => (
    <Box
      borderRadius="large"
      {...looks[type][pressed ? 'pressed' : 'rest']}
      {...(positionInList && places[positionInList])}
    >
      {children}
    </Box>
  );
  return (
    <SafeAreaBox edges={sideEdges}>
      {onPress ? (
        <Touchable {...touchable} onPress={onPress}>
          {({ pressed }) => draw(pressed)}
        </Touchable>
      ) : (
        draw(false)
      )}
    </SafeAreaBox>
  );
}

const Divider = () => <Box height={1} alignSelf="stretch" backgroundColor="border-secondary" />;

/**
 * Attached to the component below, which makes the divider available as `Card.Divider`.
 */
export const StaticProps = { Divider };
export const Card = Object.assign(PlainCard, StaticProps);
