/*
 * Lays out pages of component examples. StorybookContainer and Story are scrolling pages; Story
 * adds a heading with a line beneath it, and StorySection groups examples within a page.
 * StorybookContainer and StorySection put each child in a box of its own, which childWrapperProps
 * can adjust, whereas Story leaves its children as they are.
 */
import { Children, type ReactNode } from 'react';
import { Box, type BoxProps } from '../box';
import { ScrollView } from '../scroll-view';
import { Text } from '../text';

/**
 * Used for the line under a page heading, the border of a section's tab and the line beside that
 * tab; the last two have to be equally thick to look like one.
 */
const RULE = 2;

interface Wrapping {
  /**
   * A fragment counts as one child and gets a single box, while null or false among several
   * children still gets an empty one.
   */
  children?: ReactNode;
  /** Properties of the box that is put around every child. */
  childWrapperProps?: Omit<BoxProps, 'children'>;
}

/** A scrolling page of components. */
export const StorybookContainer = ({
  children,
  childWrapperProps,
  ...box
}: Wrapping & Omit<BoxProps, 'children'>) => (
  <Box flex={1} marginTop="400" {...box}>
    <ScrollView>
      {Children.map(children, (child) => (
        <Box {...childWrapperProps}>{child}</Box>
      ))}
    </ScrollView>
  </Box>
);

/** A page on one component. */
export const Story = ({
  title,
  description,
  children,
}: {
  title: string;
  description: string;
  children?: ReactNode;
}) => (
  <Box flex={1} marginTop="400">
    <ScrollView>
      <Box paddingHorizontal="400">
        <Text variant="heading-2xl" accessibilityRole="header">
          {title}
        </Text>
        <Text variant="body-md">{description}</Text>
      </Box>
      <Box height={RULE} backgroundColor="border-secondary" marginBottom="400" />
      {children}
    </ScrollView>
  </Box>
);

/** A group of examples, with a title that looks like a tab. */
export const StorySection = ({
  title,
  children,
  childWrapperProps,
}: Wrapping & { title?: string }) => (
  <>
    {title && (
      <Box flexDirection="row" alignItems="flex-end" paddingHorizontal="400" paddingVertical="300">
        <Box
          padding="200"
          borderColor="border-secondary"
          borderRadius="medium"
          borderBottomLeftRadius="small"
          borderBottomRightRadius="small"
          style={{ borderWidth: RULE, borderBottomWidth: 0 }}
        >
          <Text variant="body-md">{title}</Text>
        </Box>
        <Box flex={1} height={RULE} backgroundColor="border-secondary" />
      </Box>
    )}
    {Children.map(children, (child) => (
      <Box paddingVertical="200" {...childWrapperProps}>
        {child}
      </Box>
    ))}
  </>
);
