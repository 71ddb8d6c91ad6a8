import { type ColorKey, type RadiusKey, useTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Box, type BoxProps } from '../box';
import { BaseButton } from '../button';
import { useIsInsideSection } from '../home-card/SectionContext';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';

type Frame =
  | 'marginHorizontal'
  | 'marginVertical'
  | 'paddingBottom'
  | 'backgroundColor'
  | 'borderRadius'
  | 'children';

export interface BannerContainerProps extends Pick<BoxProps, Frame> {
  borderTopColor: ColorKey;
  borderTopWidth: number;
}

/** The frame, below a coloured line where it has one. */
export function BannerContainer({
  borderTopColor,
  borderTopWidth,
  borderRadius,
  ...frame
}: BannerContainerProps) {
  const { colors } = useTheme();
  return (
    <Box borderRadius={borderRadius}>
      <Box
        overflow="hidden"
        borderRadius={borderRadius}
        style={{ borderTopWidth, borderTopColor: colors[borderTopColor] }}
        {...frame}
      />
    </Box>
  );
}

export interface BannerContentProps {
  icon: ReactNode;
  actions: ReactNode;
  dismissButton: ReactNode;
  backgroundColor: ColorKey;
  borderRadius: RadiusKey;
  children: ReactNode;
}

export function BannerContent({
  icon,
  actions,
  dismissButton,
  backgroundColor,
  borderRadius,
  children,
}: BannerContentProps) {
  const isInSection = useIsInsideSection();
  return (
    <Box
      backgroundColor={backgroundColor}
      borderBottomLeftRadius={borderRadius}
      borderBottomRightRadius={borderRadius}
    >
      <SafeAreaBox edges={sideEdges}>
        <Box
          flexDirection="row"
          alignItems="flex-start"
          gap="200"
          padding={isInSection ? '200' : '300'}
        >
          {icon}
          <Box flexGrow={1} flexShrink={1} flexBasis={0} gap="400">
            <Box>{children}</Box>
            {actions}
          </Box>
          {dismissButton}
        </Box>
      </SafeAreaBox>
    </Box>
  );
}

export interface BannerActionProps {
  label: string;
  onPress: () => void;
}

export const BannerAction = ({ label, onPress }: BannerActionProps) => (
  <Box flexGrow={1} flexShrink={1}>
    <BaseButton emphasis="medium" onPress={onPress}>
      {label}
    </BaseButton>
  </Box>
);

/** Side by side, or one below the other where they don't fit. */
export const BannerActions = ({
  action,
  secondaryAction,
}: {
  action?: BannerActionProps;
  secondaryAction?: BannerActionProps;
}) =>
  (action || secondaryAction) && (
    <Box flexDirection="row" flexWrap="wrap" gap="200">
      {action && <BannerAction {...action} />}
      {secondaryAction && <BannerAction {...secondaryAction} />}
    </Box>
  );
