import { Box, type BoxProps, Text } from '@ledgora/design-kit';

/** One state of a component, labelled with its name. */
export const Sample = ({ name, children, ...box }: BoxProps & { name: string }) => (
  <Box gap="200" {...box}>
    <Text variant="bodyMini" color="text-secondary">
      {name}
    </Text>
    {children}
  </Box>
);

/** For samples whose presses have no effect. */
export const nothing = () => {};
