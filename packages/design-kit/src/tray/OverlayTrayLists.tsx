import { type ReactElement, useCallback } from 'react';
import { Box } from '../box';
import { Icon } from '../icons';
import { Text } from '../text';
import { Touchable } from '../touchable';
import { OverlayTrayScrollable } from './OverlayTray';

export interface OverlayTrayOption {
  value: string;
  label: string;
}

export interface OverlayTrayOptionListProps {
  options: readonly OverlayTrayOption[];
  selected: readonly string[];
  onChange: (selected: string[]) => void;
}

/** Choices, of which the taken one is ticked. */
export function OverlayTrayOptionList({ options, selected, onChange }: OverlayTrayOptionListProps) {
  return (
    <OverlayTrayScrollable>
      {options.map(({ value, label }) => {
        const isSelected = selected.includes(value);
        return (
          <Touchable
            key={value}
            highlight
            accessibilityRole="radio"
            accessibilityState={{ checked: isSelected }}
            // A scroll that begins on a choice takes the touch away before that, and the choice doesn't flash.
            pressDelayMs={50}
            onPress={() => onChange([value])}
          >
            <Box
              flexDirection="row"
              alignItems="center"
              gap="300"
              paddingHorizontal="400"
              paddingVertical="300"
              minHeight={48}
            >
              <Text variant="body-md" flex={1}>
                {label}
              </Text>
              {isSelected && <Icon type="check" />}
            </Box>
          </Touchable>
        );
      })}
    </OverlayTrayScrollable>
  );
}

export interface OverlayTrayListProps<Item> {
  data: readonly Item[];
  renderItem: (item: Item, index: number) => ReactElement | null;
  shadow?: boolean;
  estimatedItemSize?: number;
}

/** Rows of any kind. A tray is low, so they are few enough to exist all at once. */
export function OverlayTrayList<Item>({ data, renderItem, shadow }: OverlayTrayListProps<Item>) {
  const row = useCallback(
    (item: Item, index: number) => <Box key={index}>{renderItem(item, index)}</Box>,
    [renderItem],
  );
  return (
    <OverlayTrayScrollable style={shadow && { boxShadow: '0 -1px 3px rgba(0, 0, 0, 0.06)' }}>
      {data.map(row)}
    </OverlayTrayScrollable>
  );
}
