/*
 * Draws a pressable, rounded bar with a search icon and a text, and shares its style values with
 * other controls. `GoToBar` reads its styles through the same hook that it exports, so controls
 * beside it can keep matching margins. The caller's texts win over the translated ones, and the
 * remaining props go to the `Touchable`.
 */
import { useI18n } from '@ledgora/i18n';
import { Box } from '../box';
import { Icon, type IconProps } from '../icons';
import { SafeAreaBox, sideEdges } from '../layout/safeArea';
import { Text } from '../text';
import { Touchable, type TouchableProps } from '../touchable';
import { goToBarStrings } from './strings';

/**
 * The rounding is a props object of its own because `GoToBar` spreads it on the outer box, whose
 * hidden overflow clips the pressed background to the bar's shape.
 */
const barStyle = {
  borderRadius: { borderRadius: 'full' },
  outerContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    paddingVertical: '050',
    borderStyle: 'solid',
    borderWidth: 0.5,
    borderColor: 'bg',
    borderRadius: 'full',
  },
  startControlContainer: { marginStart: '100', marginEnd: '200' },
  endControlsContainer: { marginStart: '200', marginEnd: '100' },
} as const;

/** The bar's styles, for controls beside it. */
export const useGoToBarStyle = () => barStyle;

export const GoToBarIcon = (icon: Pick<IconProps, 'type' | 'source'>) => (
  <Box padding="300">
    <Icon {...icon} color="icon-secondary" />
  </Box>
);

export interface GoToBarProps
  extends Pick<TouchableProps, 'accessibilityLabel' | 'onPress' | 'testID'> {
  /**
   * Left out, the translated text is shown; an empty string counts as given and stays empty.
   */
  placeholder?: string;
}

/** A button that looks like a search field and opens a search. */
export function GoToBar({ placeholder, accessibilityLabel, ...touchable }: GoToBarProps) {
  const [i18n] = useI18n(goToBarStrings);
  const styles = useGoToBarStyle();
  return (
    <SafeAreaBox edges={sideEdges}>
      <Box {...styles.borderRadius} overflow="hidden">
        <Touchable
          {...touchable}
          accessibilityLabel={accessibilityLabel ?? i18n.translate('accessibilityLabel')}
          backgroundColor={({ pressed }) => (pressed ? 'bg-surface-active' : 'bg')}
        >
          <Box {...styles.outerContainer}>
            <Box {...styles.startControlContainer}>
              <GoToBarIcon type="search" />
            </Box>
            <Box flex={1}>
              <Text variant="body-md" color="text-secondary">
                {placeholder ?? i18n.translate('placeholder')}
              </Text>
            </Box>
          </Box>
        </Touchable>
      </Box>
    </SafeAreaBox>
  );
}
