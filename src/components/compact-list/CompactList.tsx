import {
  Box,
  ComponentType,
  Text,
  type TrackingProps,
  useTextScaleSettings,
} from '@ledgora/design-kit';
import type { TextVariantKey } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';

export interface CompactListRow extends TrackingProps {
  label: string;
  value: ReactNode;
  onPress?: () => void;
  /** Replaces the chevron of a pressable row; `undefined` or `null` removes it. */
  accessory?: ReactNode;
  accessibilityLabel?: string;
}

interface CompactListProps {
  title?: string;
  rows: readonly CompactListRow[];
  dense?: boolean;
  labelVariant?: TextVariantKey;
}

/** Labels with their values. With large texts, a value stands below its label. */
export function CompactList({
  title,
  rows,
  dense = false,
  labelVariant = 'body+',
}: CompactListProps) {
  return (
    <Box>
      {title && (
        <Text variant="bodySmall+" color="content-secondary">
          {title}
        </Text>
      )}
      {rows.map(({ trackingContext, trackingName, disableTracking, ...row }, i) => {
        const look = { ...row, dense, labelVariant };
        if (!row.onPress)
          return (
            <Box key={i} accessible>
              <RowContent {...look} isPressed={false} />
            </Box>
          );
        return (
          <SinglePressable
            key={i}
            accessibilityLabel={row.accessibilityLabel ?? row.label}
            componentType={ComponentType.ListItem}
            trackingContext={trackingContext}
            trackingName={trackingName}
            disableTracking={disableTracking}
            onPress={row.onPress}
          >
            {({ pressed }) => <RowContent {...look} isPressed={pressed} />}
          </SinglePressable>
        );
      })}
    </Box>
  );
}

interface RowContentProps
  extends CompactListRow,
    Required<Pick<CompactListProps, 'dense' | 'labelVariant'>> {
  isPressed: boolean;
}

function RowContent({ label, value, dense, labelVariant, isPressed, ...row }: RowContentProps) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  // A phone would give the label only what a long value leaves, and break its words.
  const isLabelWhole = typeof value === 'string' && value.length > label.length;
  return (
    <Box
      flexDirection={isAccessibleFontScale ? 'column' : 'row'}
      alignItems={isAccessibleFontScale ? 'stretch' : 'center'}
      justifyContent="space-between"
      gap={isAccessibleFontScale ? '050' : '200'}
      paddingVertical={dense ? '100' : '200'}
      minHeight={dense ? undefined : 36}
      borderRadius="rounded-sm"
      backgroundColor={isPressed ? 'surface-sunken' : undefined}
    >
      <Text
        variant={labelVariant}
        color="content-primary"
        flex={isAccessibleFontScale || isLabelWhole ? undefined : 1}
        flexShrink={0}
      >
        {label}
      </Text>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" flexShrink={1}>
        {typeof value === 'string' ? (
          <Text variant="body+" color="content-primary" flexShrink={1}>
            {value}
          </Text>
        ) : (
          value
        )}
        {'accessory' in row
          ? row.accessory
          : row.onPress && <Icon type="chevron-right" color="content-secondary" />}
      </Box>
    </Box>
  );
}
