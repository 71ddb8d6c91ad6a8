import { useTheme } from '@ledgora/design-tokens';
import { fontScale, useDeviceValue } from '@ledgora/platform';
import { Box } from '../box';
import { Text } from '../text';

/** A count in a disc, or in a pill when it is longer, with a ring that sets it off. */
export function Counter({ value }: { value: number | string }) {
  const scale = useDeviceValue(fontScale);
  const { lineHeight } = useTheme().textVariants['body-xs'];
  const text = String(value);
  return (
    <Box
      alignSelf="baseline"
      flexGrow={0}
      minHeight={23}
      marginTop={-1}
      borderRadius="full"
      borderWidth={2}
      borderColor="avatar-text-on-bg-fill"
    >
      <Box
        flexShrink={0}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="bg-fill-inverse"
        paddingTop={2 * scale}
        paddingBottom={1 * scale}
        {...(text.length === 1
          ? { width: (lineHeight + 3) * scale }
          : { paddingHorizontal: 6 * scale })}
      >
        <Text variant="body-xs" color="text-brand-on-bg-fill">
          {text}
        </Text>
      </Box>
    </Box>
  );
}
