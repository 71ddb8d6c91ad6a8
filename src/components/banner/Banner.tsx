import { Box, ComponentType, Text, type TrackingProps } from '@ledgora/design-kit';
import { Children, type ReactNode } from 'react';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';

const looks = {
  neutral: { ground: 'surface-sunken', ink: 'text-secondary', icon: 'icon-brand' },
  highlight: { ground: 'surface-highlight-subtle', ink: 'text-highlight', icon: 'icon-brand' },
  critical: { ground: 'surface-sunken', ink: 'text-critical', icon: 'icon-critical' },
  transparent: { ground: undefined, ink: 'text-secondary', icon: 'icon-secondary' },
} as const;

export interface BannerProps extends TrackingProps {
  children: ReactNode;
  variant?: keyof typeof looks;
  onPress?: () => void;
  accessibilityLabel?: string;
}

/** A text, or its parts as `{count} left` returns them. */
const isText = (children: ReactNode) =>
  Children.toArray(children).every((piece) => ['string', 'number'].includes(typeof piece));

/**
 * A message on one surface, which can be pressed as a whole. The kit's `Banner` has a title and
 * buttons.
 */
export function Banner({ children, variant = 'neutral', onPress, ...pressable }: BannerProps) {
  const { ground, ink, icon } = looks[variant];
  const content = isText(children) ? (
    <Text
      variant="bodySmall+"
      color={ink}
      textAlign={onPress ? undefined : 'center'}
      // Screen readers say the message when it appears: a failure, or why an amount is refused. The transparent
      // banner is a footnote. On the box around it, nothing would be said of a text that is scrolled out of sight.
      accessibilityLiveRegion={ground && !onPress ? 'polite' : undefined}
    >
      {children}
    </Text>
  ) : (
    children
  );
  if (!onPress)
    return (
      <Box borderRadius="rounded-md" padding="400" backgroundColor={ground}>
        {content}
      </Box>
    );
  return (
    <SinglePressable componentType={ComponentType.Banner} onPress={onPress} {...pressable}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="300"
        padding="400"
        borderRadius="rounded-md"
        backgroundColor={ground}
      >
        <Icon type="alert-circle-filled" color={icon} />
        <Box flex={1}>{content}</Box>
        <Icon type="chevron-right" size="small" color={ink} />
      </Box>
    </SinglePressable>
  );
}
