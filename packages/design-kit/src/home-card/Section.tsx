import { Children, useContext, useId } from 'react';
import { Box, type BoxProps } from '../box';
import { Divider } from '../layout/Divider';
import { Text } from '../text';
import { type CardAction, HeaderAction } from './HeaderAction';
import { InsideSectionContext, SectionContext } from './SectionContext';

export interface SectionProps extends BoxProps {
  title?: string;
  /** Shown beside the title, and only with one. */
  action?: CardAction;
}

/** The kit's section: a part of a `HomeCard`, with a line above it unless it is the first. */
export function Section({ title, action, children, ...box }: SectionProps) {
  const id = useId();
  const { isFirstSection, hasCardHeader } = useContext(SectionContext);
  const isFirst = isFirstSection(id);
  return (
    <Box paddingTop={isFirst && !hasCardHeader ? '200' : undefined}>
      {!isFirst && <Divider marginBottom="400" />}
      <Box paddingHorizontal="400" paddingTop={isFirst && !title ? '200' : undefined}>
        {title && <SectionHeader title={title} action={action} />}
      </Box>
      <InsideSectionContext value={true}>
        <Box {...box}>
          {/* `toArray` drops empty children, so they leave no gap. */}
          {Children.map(Children.toArray(children), (child) => (
            <Box paddingBottom="400">{child}</Box>
          ))}
        </Box>
      </InsideSectionContext>
    </Box>
  );
}

export const SectionHeader = ({ title, action }: { title: string; action?: CardAction }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    justifyContent="space-between"
    paddingBottom={action ? '200' : '400'}
  >
    <Text variant="heading-sm" flex={1} accessibilityRole="header">
      {title}
    </Text>
    {action && (
      <Box padding={'icon' in action ? '200' : undefined}>
        <HeaderAction action={action} />
      </Box>
    )}
  </Box>
);
