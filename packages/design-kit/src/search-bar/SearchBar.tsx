import { useTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import type { TextInputInstance } from '@ledgora/platform';
import { useEffect, useRef, useState } from 'react';
import { type HostInstance, LayoutAnimation, type StyleProp, type TextStyle } from 'react-native';
import { Box } from '../box';
import { BaseButton } from '../button';
import { isProbatoRunning } from '../harness/idling';
import { IconButton, type IconButtonProps } from '../icon-button';
import { Icon } from '../icons';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { TextInput, type TextInputProps } from '../text-field';
import { keepFocus } from '../touchable';
import { searchBarStrings } from './strings';

const { Types, Properties, configureNext } = LayoutAnimation;
const gentle = {
  duration: 50,
  create: { type: Types.easeOut, property: Properties.opacity },
  update: { type: Types.easeInEaseOut },
  delete: { type: Types.easeIn, property: Properties.opacity },
};

export interface SearchBarProps
  extends Omit<TextInputProps, 'ref' | 'value' | 'style' | 'textVariant' | 'color'> {
  query: string;
  setQuery: (query: string) => void;
  autofocusSearch?: boolean;
  /** Shows a "Cancel" button while the user searches. */
  showCancel?: boolean;
  style?: StyleProp<TextStyle>;
  leftActions?: readonly IconButtonProps[];
  rightActions?: readonly IconButtonProps[];
  /** Shown inside the field until the user types something. */
  searchActions?: readonly IconButtonProps[];
}

/** A search field. The caller holds the query. */
export function SearchBar({
  query,
  setQuery,
  placeholder,
  autofocusSearch = true,
  showCancel = false,
  onChange,
  onFocus,
  onBlur,
  style,
  leftActions,
  rightActions,
  searchActions,
  ...passed
}: SearchBarProps) {
  const [i18n] = useI18n(searchBarStrings);
  const { colors, textVariants } = useTheme();
  const { isAccessibleFontScale } = useTextScaleSettings();
  const bar = useRef<HostInstance>(null);
  const input = useRef<TextInputInstance>(null);
  const [hasFocus, setFocus] = useState(false);
  const [isCancelShown, setCancelShown] = useState(false);
  const blurFrame = useRef(0);
  /** The user has typed something and not deleted it since. The clear button doesn't count. */
  const [isTyped, setTyped] = useState(false);

  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      if (autofocusSearch && !isProbatoRunning()) input.current?.focus();
    });
    return () => cancelAnimationFrame(frame);
  }, [autofocusSearch]);
  const showCancelButton = (isShown: boolean) => {
    configureNext(gentle);
    setCancelShown(isShown);
  };

  const label = placeholder ?? i18n.translate('Search.placeholder');
  return (
    <Box
      ref={bar}
      tabIndex={-1}
      // The focus may have moved from the field to the buttons beside it, which must then stay.
      onFocus={() => cancelAnimationFrame(blurFrame.current)}
      onBlur={() => {
        blurFrame.current = requestAnimationFrame(() => showCancelButton(false));
      }}
      flexDirection="row"
      flexWrap={isAccessibleFontScale ? 'wrap' : undefined}
      alignItems="center"
      justifyContent="flex-end"
      gap="300"
      paddingHorizontal="400"
      paddingVertical="200"
    >
      <Actions actions={leftActions} />
      <Box
        flex={1}
        // Keeps the text readable beside the buttons in large type.
        minWidth={isAccessibleFontScale ? '75%' : undefined}
        flexDirection="row"
        alignItems="center"
        gap="200"
        minHeight={40}
        paddingHorizontal="300"
        borderRadius="large"
        backgroundColor={hasFocus ? 'bg-surface' : 'bg-surface-secondary'}
      >
        <Icon type="search" size="medium" color="icon-secondary" />
        <TextInput
          accessibilityLabel={label}
          role="searchbox"
          {...passed}
          ref={input}
          textVariant="heading-md"
          value={query}
          placeholder={label}
          placeholderTextColor={colors['text-disabled']}
          selectionColor={colors['bg-fill-brand']}
          clearButtonMode="never"
          onChange={onChange}
          onChangeText={(text) => {
            setQuery(text);
            setTyped(text !== '');
          }}
          onFocus={(event) => {
            onFocus?.(event);
            setFocus(true);
            showCancelButton(true);
          }}
          onBlur={(event) => {
            onBlur?.(event);
            setFocus(false);
          }}
          style={[
            {
              flex: 1,
              minWidth: 0,
              // Only the size is that of a heading.
              fontFamily: textVariants['body-md'].fontFamily,
              fontWeight: textVariants['body-md'].fontWeight,
            },
            style,
          ]}
        />
        {isTyped && query !== '' && (
          <Box {...keepFocus}>
            <IconButton
              type="x-circle"
              color="icon-secondary"
              accessibilityLabel={i18n.translate('Search.clear')}
              throttlingDisabled
              onPress={() => {
                setQuery('');
                input.current?.focus();
              }}
            />
          </Box>
        )}
        {!isTyped && <Actions actions={searchActions} />}
      </Box>
      <Actions actions={rightActions} />
      {showCancel && isCancelShown && (
        <BaseButton
          emphasis="low"
          onPress={() => {
            input.current?.blur();
            // The focused button disappears. Without this, keyboard users would start again at the
            // top of the page.
            bar.current?.focus();
            showCancelButton(false);
          }}
        >
          {i18n.translate('Cancel')}
        </BaseButton>
      )}
    </Box>
  );
}

const Actions = ({ actions = [] }: { actions?: readonly IconButtonProps[] }) =>
  actions.length > 0 && (
    <Box flexDirection="row" alignItems="center" gap="300">
      {actions.map((action, index) => (
        <IconButton key={index} {...action} />
      ))}
    </Box>
  );
