import {
  type AppTheme,
  type ColorKey,
  type TextVariantKey,
  useTheme,
} from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';
import { Box } from '../box';
import { Icon } from '../icons';
import { BaseText } from '../text';
import { Touchable } from '../touchable';

export interface BaseTagStyle {
  labelColor: ColorKey;
  borderColor: ColorKey;
  backgroundColor: ColorKey;
  backgroundColorPressed: ColorKey;
  borderWidth?: keyof AppTheme['borderWidth'];
  borderStyle?: ViewStyle['borderStyle'];
}

const defaultStyle: BaseTagStyle = {
  labelColor: 'text',
  borderColor: 'border',
  backgroundColor: 'bg-fill',
  backgroundColorPressed: 'bg-fill-active',
};
const LABEL: TextVariantKey = 'body-sm';

export interface BaseTagProps {
  label: string;
  leadingContent?: ReactNode;
  trailingContent?: ReactNode;
  style?: BaseTagStyle;
  /** Without it, the tag isn't a button. */
  onPress?: () => void;
}

/** A small chip with a border, in the caller's colours. */
export function BaseTag({
  label,
  leadingContent,
  trailingContent,
  style = defaultStyle,
  onPress,
}: BaseTagProps) {
  const { borderWidth } = useTheme();
  const { borderColor, borderStyle = 'solid' } = style;
  const content = (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="100"
      paddingHorizontal="300"
      paddingVertical={6}
      borderRadius="medium"
      borderColor={borderColor}
    >
      {leadingContent}
      <BaseText
        variant={LABEL}
        color={style.labelColor}
        numberOfLines={1}
        ellipsizeMode="tail"
        flexShrink={1}
      >
        {label}
      </BaseText>
      {trailingContent}
    </Box>
  );
  return (
    <Box
      overflow="hidden"
      flexShrink={1}
      borderRadius="medium"
      borderColor={borderColor}
      borderWidth={borderWidth[style.borderWidth ?? 'hairline']}
      style={{ borderStyle }}
    >
      {onPress ? (
        <Touchable
          onPress={onPress}
          backgroundColor={({ pressed }) =>
            pressed ? style.backgroundColorPressed : style.backgroundColor
          }
        >
          {content}
        </Touchable>
      ) : (
        <Box backgroundColor={style.backgroundColor}>{content}</Box>
      )}
    </Box>
  );
}

export type TagProps = { label: string } & (
  | { type?: 'default' | 'filter'; onClear?: () => void }
  | { type: 'product'; onPress?: () => void }
  | { type: 'product_taxonomy'; onPress?: () => void; fromDynamicSource?: boolean }
);

const plain: BaseTagStyle = {
  labelColor: 'text',
  borderColor: 'border',
  backgroundColor: 'bg-surface',
  backgroundColorPressed: 'bg-surface-secondary',
  borderWidth: 'normal',
};
const ofCategory: BaseTagStyle = { ...plain, backgroundColor: 'bg-surface-secondary' };
const foundByItself: BaseTagStyle = {
  ...plain,
  labelColor: 'text-info',
  borderColor: 'bg-fill-info-secondary',
  backgroundColor: 'bg-fill-info-secondary',
  backgroundColorPressed: 'bg-surface-info-active',
};

/** The tag of a product or a category, or a filter that a press removes. */
export function Tag(props: TagProps) {
  const { label } = props;
  if (props.type === 'product')
    return <BaseTag label={label} style={plain} onPress={props.onPress} />;
  if (props.type === 'product_taxonomy')
    return (
      <BaseTag
        label={label}
        style={props.fromDynamicSource ? foundByItself : ofCategory}
        onPress={props.onPress}
      />
    );
  return (
    <BaseTag label={label} style={plain} onPress={props.onClear} trailingContent={<ClearSign />} />
  );
}

/** Extends into the padding, because the glyph already has some. */
function ClearSign() {
  const { spacing } = useTheme();
  return (
    <Box style={{ marginRight: -spacing['100'] }}>
      <Icon type="legacy-x-small" color="icon" />
    </Box>
  );
}
