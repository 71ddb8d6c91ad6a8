import type { SpacingKey } from '@ledgora/design-tokens';
import type { ReactElement } from 'react';
import type { TextStyle } from 'react-native';
import { Box } from '../box';
import { BaseButton, type BaseButtonProps } from '../button';
import { Spinner } from '../feedback';
import { Icon, type IconOrImage, pictureOf } from '../icons';
import { Illustration, type IllustrationProps } from '../illustration';
import { SafeAreaBox } from '../layout/safeArea';
import { ScrollView } from '../scroll-view';
import { Text } from '../text';

export interface EmptyStateAction
  extends Pick<BaseButtonProps, 'emphasis' | 'accessibilityLabel' | 'testID'> {
  label: string;
  onPress: () => void;
}

export interface EmptyStateProps {
  type?: 'regular' | 'condensed';
  /** Shows nothing but a spinner. */
  loading?: boolean;
  icon?: IconOrImage;
  /** Shown instead of the icon, unless the empty state is condensed. */
  illustration?: IllustrationProps['source'];
  title?: string;
  description?: string;
  alignText?: TextStyle['textAlign'];
  iconAndTitleGap?: SpacingKey;
  /** A condensed empty state has neither of these two buttons. */
  primaryAction?: EmptyStateAction;
  secondaryAction?: EmptyStateAction;
  /** Only a condensed empty state has this button. */
  action?: Pick<EmptyStateAction, 'label' | 'onPress'>;
  footer?: ReactElement;
  testID?: string;
}

const MAX_WIDTH = 500;
const ILLUSTRATION_SIDE = 180;
const bottomEdge = ['bottom'] as const;

const looks = {
  regular: {
    iconSize: 80,
    titleTextVariant: 'heading-lg',
    descriptionTextVariant: 'body-sm',
    iconAndTitleGap: '600',
    titleAndDescriptionGap: '200',
    textAndActionsGap: '800',
  },
  condensed: {
    iconSize: 48,
    titleTextVariant: 'heading-md',
    descriptionTextVariant: 'body-xs',
    iconAndTitleGap: '400',
    titleAndDescriptionGap: '100',
    textAndActionsGap: '600',
  },
} as const;

/**
 * The kit's empty state: fills a screen or a panel without content, and offers what to do about it.
 */
export function EmptyState({
  type = 'regular',
  loading = false,
  icon,
  illustration,
  title,
  description,
  alignText = 'center',
  iconAndTitleGap,
  footer,
  testID,
  ...actions
}: EmptyStateProps) {
  if (loading)
    return (
      <Box flex={1} alignItems="center" justifyContent="center" backgroundColor="bg-surface">
        <Spinner />
      </Box>
    );

  const look = looks[type];
  const isCondensed = type === 'condensed';
  return (
    <ScrollView
      // The surface reaches the screen's edge; the `SafeAreaBox` below insets the content.
      contentInsetAdjustmentBehavior="never"
      style={{ flex: 1 }}
      contentContainerStyle={{ flexGrow: 1 }}
    >
      <Box flexGrow={1} backgroundColor="bg-surface" testID={testID}>
        <SafeAreaBox edges={bottomEdge} style={{ flexGrow: 1 }}>
          <Box
            flexGrow={1}
            alignSelf="center"
            width="100%"
            maxWidth={MAX_WIDTH}
            justifyContent="center"
            paddingVertical="300"
            paddingHorizontal="1000"
          >
            {(isCondensed || illustration || icon) && (
              <Box
                alignItems="center"
                justifyContent="center"
                marginBottom={iconAndTitleGap ?? look.iconAndTitleGap}
              >
                {illustration && !isCondensed ? (
                  <Illustration
                    source={illustration}
                    width={ILLUSTRATION_SIDE}
                    height={ILLUSTRATION_SIDE}
                  />
                ) : (
                  icon && <Icon {...pictureOf(icon)} size={look.iconSize} color="icon-disabled" />
                )}
              </Box>
            )}
            <Box
              gap={look.titleAndDescriptionGap}
              alignItems={alignText === 'center' ? 'center' : 'flex-start'}
              marginBottom={look.textAndActionsGap}
            >
              {title && (
                <Text
                  variant={look.titleTextVariant}
                  textAlign={alignText}
                  accessibilityRole="header"
                >
                  {title}
                </Text>
              )}
              {description && (
                <Text
                  variant={look.descriptionTextVariant}
                  color="text-secondary"
                  textAlign={alignText}
                >
                  {description}
                </Text>
              )}
            </Box>
            {isCondensed ? <LowAction {...actions} /> : <Actions {...actions} />}
            {footer && <Box marginTop="400">{footer}</Box>}
          </Box>
        </SafeAreaBox>
      </Box>
    </ScrollView>
  );
}

const LowAction = ({ action }: Pick<EmptyStateProps, 'action'>) =>
  action && (
    <Box alignItems="center">
      <BaseButton emphasis="low" onPress={action.onPress}>
        {action.label}
      </BaseButton>
    </Box>
  );

const Actions = ({
  primaryAction,
  secondaryAction,
}: Pick<EmptyStateProps, 'primaryAction' | 'secondaryAction'>) =>
  (primaryAction || secondaryAction) && (
    <Box gap="200">
      {primaryAction && <ActionButton {...primaryAction} />}
      {secondaryAction && <ActionButton {...secondaryAction} isSecond />}
    </Box>
  );

function ActionButton({
  label,
  testID,
  isSecond = false,
  emphasis = isSecond ? 'medium' : 'high',
  ...button
}: EmptyStateAction & { isSecond?: boolean }) {
  if (emphasis !== 'low')
    return (
      <BaseButton {...button} emphasis={emphasis} testID={testID}>
        {label}
      </BaseButton>
    );
  return (
    <Box alignItems="center" testID={testID} marginTop={isSecond ? '400' : undefined}>
      <BaseButton {...button} emphasis={emphasis} textAlign={isSecond ? 'center' : undefined}>
        {label}
      </BaseButton>
    </Box>
  );
}
