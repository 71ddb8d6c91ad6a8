import type { SpacingKey } from '@ledgora/design-tokens';
import { Fragment, isValidElement, type ReactNode } from 'react';
import { Box } from '../box';
import { Divider } from '../layout/Divider';
import { useDividerHeight } from '../layout/safeArea';

export interface DividedItemsProps {
  children?: ReactNode;
  insetDividers?: boolean;
  insetDividersAmount?: SpacingKey;
  /** If false, the lines are drawn over the items and add no height. */
  dividersAffectContentHeight?: boolean;
}

/** Items in a column, separated by lines. */
export function DividedItems({
  children,
  insetDividers = true,
  insetDividersAmount = '400',
  dividersAffectContentHeight = true,
}: DividedItemsProps) {
  const height = useDividerHeight();
  const places: readonly ReactNode[] = Array.isArray(children) ? children : [children];
  return places.map((child, index) => {
    if (!isValidElement(child)) return child;
    return (
      <Fragment key={child.key ?? index}>
        {child}
        {index < places.length - 1 && (
          <Box
            marginStart={insetDividers ? insetDividersAmount : undefined}
            {...(!dividersAffectContentHeight && {
              height: 0,
              marginTop: -height,
              paddingBottom: height,
            })}
          >
            <Divider />
          </Box>
        )}
      </Fragment>
    );
  });
}
