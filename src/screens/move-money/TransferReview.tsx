import { Box, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useState } from 'react';
import Animated from 'react-native-reanimated';
import { Button } from '#components/button';
import { MoveMoneyDescriptionModal } from '#components/input-overlay';
import { GrowIn } from './GrowIn';
import { moveMoneyStrings } from './strings';
import type { FormMotion } from './useFormReviewLayoutAnimations';

/** Other banks accept no other characters. */
const PLAIN_TEXT = /^[a-zA-Z0-9\s]*$/;

interface TransferReviewProps {
  description: string;
  onDescriptionChange: (description: string) => void;
  disabled: boolean;
  trackingName: string;
  motion: FormMotion;
}

/** The description and the authorization, for transfers to or from other banks. */
export function TransferReview({
  description,
  onDescriptionChange,
  disabled,
  trackingName,
  motion,
}: TransferReviewProps) {
  const [i18n] = useI18n(moveMoneyStrings);
  const { durations, spacing } = useValtrioTheme();
  const [isEditing, setEditing] = useState(false);
  return (
    <Box flexGrow={1} alignItems="center" justifyContent="space-between" gap="400">
      <GrowIn
        delay={durations.lg}
        exiting={motion.exitingKeypad}
        style={{ paddingHorizontal: spacing['400'] }}
      >
        <Button
          emphasis="tertiary"
          fullWidth={false}
          icon="compose"
          trackingName={trackingName}
          disabled={disabled}
          onPress={() => setEditing(true)}
        >
          {description || i18n.translate('MoveMoneyForm.addDescription')}
        </Button>
      </GrowIn>
      <Animated.View
        entering={motion.standardFadeIn}
        exiting={motion.standardFadeOut}
        style={{ paddingHorizontal: spacing['400'] }}
      >
        <Text variant="bodySmall" color="text-secondary" textAlign="center">
          {i18n.translate('Legal.MoveMoney.authorization', {
            sendButton: i18n.translate('Legal.MoveMoney.sendButton'),
          })}
        </Text>
      </Animated.View>
      <MoveMoneyDescriptionModal
        visible={isEditing}
        description={description}
        confirmDiscard
        validDescriptionRegex={PLAIN_TEXT}
        onClose={() => setEditing(false)}
        onSave={onDescriptionChange}
      />
    </Box>
  );
}
