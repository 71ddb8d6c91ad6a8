import { Box, type GlyphName, Text } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#components/button';
import { Icon } from '#components/icons';
import { useScreenHeaderHeight } from '#components/screen';

interface ErrorStateProps {
  icon?: GlyphName;
  title: string;
  description?: string;
  action?: { label: string; onPress: () => void; trackingName?: string; loading?: boolean };
  /** Changes with each failed retry, so that screen readers say the title again. */
  attempt?: number;
}

/** Fills a screen that can't go on, and offers a way out. */
export function ErrorState({
  icon = 'alert-triangle',
  title,
  description,
  action,
  attempt,
}: ErrorStateProps) {
  const { spacing } = useValtrioTheme();
  const { top, bottom } = useSafeAreaInsets();
  // The same padding above and below centres the content.
  const paddingVertical = Math.max(useScreenHeaderHeight(), top, bottom) + spacing['800'];
  return (
    // Scrolls, since with large texts the button wouldn't fit on a small phone.
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        flexGrow: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: spacing['600'],
        paddingHorizontal: spacing['800'],
        paddingVertical,
      }}
    >
      <Icon type={icon} size="regular" color="icon-secondary" />
      <Box gap="200">
        <Text
          key={attempt}
          variant="titleLarge+"
          textAlign="center"
          accessibilityRole="header"
          accessibilityLiveRegion="polite"
        >
          {title}
        </Text>
        {description && (
          <Text variant="body" color="text-secondary" textAlign="center">
            {description}
          </Text>
        )}
      </Box>
      {action && (
        <Button
          emphasis="high"
          fullWidth={false}
          trackingName={action.trackingName}
          loading={action.loading}
          onPress={action.onPress}
        >
          {action.label}
        </Button>
      )}
    </ScrollView>
  );
}
