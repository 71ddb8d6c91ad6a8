import { useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { Box } from '../box';
import { Icon, type IconProps } from '../icons';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { CheckboxIcon, type CheckboxIconProps, RadioButtonIcon } from '../selection';
import { Text } from '../text';
import { Touchable } from '../touchable';
import { optionStrings } from './strings';
import { TestID } from './testIds';
import { useDynamicAccessibilityLabel } from './useDynamicAccessibilityLabel';

export interface OptionProps<Value> {
  value: Value;
  label: string;
  caption?: string;
  accessibilityLabel?: string;
  selected?: boolean;
  disabled?: boolean;
  /** A checkbox instead of a radio button. */
  allowMultiple?: boolean;
  onPress: (value: Value) => void;
  icon?: IconProps;
  /** The row leads to further options, if there is `onChevronPress` too. */
  showChevron?: boolean;
  onChevronPress?: (value: Value, label: string) => void;
  /** The checkbox's state, if it differs from `selected`. */
  visualSelectionState?: CheckboxIconProps['checked'];
}

/** A row with one option or a group of options. */
export function Option<Value>({
  value,
  label,
  caption,
  accessibilityLabel,
  selected = false,
  disabled = false,
  allowMultiple = false,
  onPress,
  icon,
  showChevron = false,
  onChevronPress,
  visualSelectionState = selected,
}: OptionProps<Value>) {
  const { spacing } = useTheme();
  const [i18n] = useI18n(optionStrings);
  const open = showChevron && onChevronPress ? () => onChevronPress(value, label) : undefined;
  const isGroup = !!open && allowMultiple;
  const isWhole = visualSelectionState === true;
  const rowLabel = useDynamicAccessibilityLabel(label, isWhole, isGroup, accessibilityLabel);
  const mark = allowMultiple ? (
    <CheckboxIcon checked={visualSelectionState} disabled={disabled} />
  ) : (
    <RadioButtonIcon checked={selected} disabled={disabled} />
  );

  return (
    <SafeAreaBox edges={sideEdges}>
      <Box>
        <Touchable
          highlight
          throttlingDisabled
          disabled={disabled}
          accessibilityLabel={rowLabel}
          accessibilityState={{ selected }}
          testID={TestID.Option.formatter(label, selected)}
          onPress={open ?? (() => onPress(value))}
        >
          <Box
            flexDirection="row"
            alignItems="center"
            gap="300"
            paddingHorizontal="400"
            paddingVertical="300"
          >
            <Box opacity={isGroup ? 0 : 1}>{mark}</Box>
            {icon && <Icon {...icon} />}
            <Box flex={1}>
              <Text
                variant="body-md"
                color={disabled ? 'text-secondary' : 'text'}
                includeFontPadding={false}
                testID={TestID.Option.selectedOptionFormatter(selected)}
              >
                {label}
              </Text>
              {caption && (
                <Text variant="body-xs" color="text-secondary" numberOfLines={2}>
                  {caption}
                </Text>
              )}
            </Box>
            {open && (
              <Box
                accessibilityRole="image"
                accessibilityLabel={i18n.translate('Aurelin.Option.chevronAccessibilityLabel', {
                  label,
                })}
              >
                <Icon
                  type="chevron-right"
                  size="medium"
                  color={disabled ? 'icon-disabled' : 'icon-secondary'}
                />
              </Box>
            )}
          </Box>
        </Touchable>
        {isGroup && (
          // Over the row, not in it: a button inside a button can't be reached by a screen reader.
          <Box
            position="absolute"
            top={0}
            bottom={0}
            start={spacing['400']}
            justifyContent="center"
            pointerEvents="box-none"
          >
            <Touchable
              disabled={disabled}
              hitSlop={spacing['300']}
              accessibilityRole="checkbox"
              accessibilityLabel={rowLabel}
              accessibilityState={{ checked: isWhole }}
              onPress={() => onPress(value)}
            >
              {mark}
            </Touchable>
          </Box>
        )}
      </Box>
    </SafeAreaBox>
  );
}
