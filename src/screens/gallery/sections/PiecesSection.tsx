import { Box, Text } from '@ledgora/design-kit';
import { AccountSelect } from '#components/account-select';
import { Avatar } from '#components/avatar';
import { Banner } from '#components/banner';
import { CheckDepositImagePreview } from '#components/check-deposits';
import { EmptyState } from '#components/empty-state';
import { ErrorState } from '#components/error-state';
import { Icon, IconButton, Spinner } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { ProgressBar } from '#components/progress-bar';
import { nothing, Sample } from '../Sample';

const sizes = ['small', 'medium', 'large'] as const;
const emphases = ['primary', 'secondary', 'tertiary', 'ghost'] as const;
const avatarSizes = ['micro', 'small', 'medium', 'large'] as const;
const avatarVariants = ['default', 'highlight', 'highlightSubtle', 'warning', 'critical'] as const;
const checkPhoto = {
  originalUrl: `data:image/svg+xml,${encodeURIComponent(
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><rect width="160" height="90" fill="#dfe9d8"/><path d="M12 24h70M12 48h136M90 72h58" stroke="#6b7b62"/></svg>',
  )}`,
};
const longName = 'Lindqvist & Söhne Kaffeerösterei Hamburg GmbH';

export function PiecesSection() {
  return (
    <Box gap="600">
      {emphases.map((emphasis) => (
        <Sample key={emphasis} name={`icon button, ${emphasis}`}>
          <Box flexDirection="row" flexWrap="wrap" gap="300" alignItems="center">
            {sizes.map((size) => (
              <IconButton
                key={size}
                type="plus"
                size={size}
                emphasis={emphasis}
                accessibilityLabel={`Add, ${size}`}
                onPress={nothing}
              />
            ))}
            <IconButton
              type="trash"
              emphasis={emphasis}
              tone="critical"
              accessibilityLabel="Delete"
              onPress={nothing}
            />
            <IconButton type="plus" emphasis={emphasis} accessibilityLabel="Disabled" disabled />
            <IconButton type="plus" emphasis={emphasis} accessibilityLabel="Loading" loading />
          </Box>
        </Sample>
      ))}
      <Sample name="icons and spinner">
        <Box flexDirection="row" gap="400" alignItems="center">
          {(['extraSmall', 'small', 'medium', 'regular', 'large'] as const).map((size) => (
            <Icon key={size} type="bank" size={size} />
          ))}
          <Spinner />
        </Box>
      </Sample>
      <Sample name="banners">
        <Banner>Transfers take one business day.</Banner>
        <Banner variant="critical" onPress={nothing}>
          Your check deposit needs another photo before the money can reach your account.
        </Banner>
        <Banner variant="highlight" onPress={nothing}>
          Earn 3.45% on your balance
        </Banner>
        <Banner variant="transparent">Funds are held by our partner bank.</Banner>
      </Sample>
      <Sample name="progress">
        {(['highlight', 'success'] as const).map((tone) => (
          <Box key={tone} flexDirection="row" gap="100">
            {[1, 0.4, 0].map((progress) => (
              <Box key={progress} flex={1}>
                <ProgressBar progress={progress} tone={tone} />
              </Box>
            ))}
          </Box>
        ))}
      </Sample>
      <Sample name="avatars">
        {(['rectangle', 'rounded'] as const).map((shape) => (
          <Box key={shape} flexDirection="row" flexWrap="wrap" gap="200" alignItems="center">
            {avatarSizes.map((size) => (
              <Avatar key={size} size={size} shape={shape} name="Harbor Coffee" />
            ))}
            {avatarVariants.map((variant) => (
              <Avatar key={variant} size="large" shape={shape} variant={variant} name="Acme" />
            ))}
            <Avatar size="large" shape={shape} name="" entityType="person" />
            <Avatar size="large" shape={shape} icon="bank" />
            <Avatar size="large" shape={shape} placeholder />
          </Box>
        ))}
      </Sample>
      <Sample name="account field">
        <AccountSelect title="Main" description="·· 4821" balance="$128,450.12" onPress={nothing} />
        <AccountSelect
          title={longName}
          description="·· 0917"
          balance="$1,208,450,999.12"
          surface="elevated"
          avatar={{ name: longName }}
          onPress={nothing}
        />
        <AccountSelect selected={false} label="Choose an account" onPress={nothing} />
        <AccountSelect title="Savings" balance="$12.00" disabled onPress={nothing} />
      </Sample>
      <Sample name="photos of a check">
        {[false, true].map((uploading) => (
          <CheckDepositImagePreview
            key={String(uploading)}
            frontImage={checkPhoto}
            backImage={checkPhoto}
            uploading={uploading}
            cameraButton={{ accessibilityLabel: 'Take again', onPress: nothing }}
          />
        ))}
      </Sample>
      <Sample name="nothing to show, failures">
        <EmptyState title="No transactions yet" />
        <NetworkError
          error={new TypeError('Network request failed')}
          layout="fitContent"
          onRefresh={nothing}
        />
        <NetworkError error={new Error()} layout="fitContent" />
        <ErrorState
          title="Something went wrong"
          description="Please try again in a moment."
          action={{ label: 'Try again', onPress: nothing }}
        />
      </Sample>
      <Text variant="bodyMini" color="text-secondary">
        Dialogs, toasts and frames have sections of their own.
      </Text>
    </Box>
  );
}
PiecesSection.title = 'Pieces';
