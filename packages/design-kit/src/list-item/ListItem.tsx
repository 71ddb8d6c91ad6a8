import type { ReactNode } from 'react';
import { Box } from '../box';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Touchable, type TouchableProps } from '../touchable';
import { Content, Image, StatusRow, Summary, Title } from './parts';

export interface ListItemProps
  extends Pick<
    TouchableProps,
    | 'accessibilityHint'
    | 'accessibilityLabel'
    | 'accessibilityRole'
    | 'backgroundColor'
    | 'onLongPress'
    | 'onPress'
    | 'testID'
    | 'throttlingDisabled'
  > {
  children?: ReactNode;
}

/** The kit's list item: a row made of fixed parts, such as a title and an image. */
const PlainListItem = ({ children, ...touchable }: ListItemProps) => (
  <Touchable {...touchable} highlight={!!touchable.onPress}>
    <SafeAreaBox edges={sideEdges}>
      <Box flexDirection="row" gap="400" paddingVertical="300" paddingHorizontal="400">
        {children}
      </Box>
    </SafeAreaBox>
  </Touchable>
);

export const StaticProps = { Title, Summary, StatusRow, Image, Content };
export const ListItem = Object.assign(PlainListItem, StaticProps);
