import { useMemo } from 'react';
import { Cell, type CellProps } from '../cell';
import { Icon, type IconOrImage, type IconProps, pictureOf } from '../icons';
import { Divider } from '../layout/Divider';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';
import { List } from '../list';
import { Text } from '../text';
import { OverlayTrayList, useOverlayTrayEnabled } from '../tray';

export interface ActionsFocusedSheetItem {
  title: string;
  onPress: () => void;
  subtitle?: string;
  disabled?: boolean;
  type?: 'destructive';
  icon?: IconOrImage;
  /** Used when there is no icon. */
  iconUrl?: string;
  /** Used when there is neither. */
  iconProps?: IconProps;
  accessoryIcon?: IconOrImage;
  testID?: string;
}

export interface ActionsFocusedSheetSection {
  items: readonly ActionsFocusedSheetItem[];
  title?: string;
  /** Draws a line above the section. */
  showDivider?: boolean;
}

export interface ActionsFocusedSheetContentProps {
  sections: readonly ActionsFocusedSheetSection[];
  /**
   * Receives the pressed item's action, to run it now or, for example, once the sheet has closed.
   */
  onActionPressed?: (action: () => void) => void;
}

type Row =
  | { kind: 'divider' }
  | { kind: 'header'; title: string }
  | { kind: 'action'; item: ActionsFocusedSheetItem };

const rowsOf = ({ items, title, showDivider }: ActionsFocusedSheetSection): Row[] => [
  ...(showDivider ? [{ kind: 'divider' } as const] : []),
  ...(title ? [{ kind: 'header', title } as const] : []),
  ...items.filter((item) => item.title).map((item) => ({ kind: 'action', item }) as const),
];

export function ActionsFocusedSheetContent({
  sections,
  onActionPressed = (action) => action(),
}: ActionsFocusedSheetContentProps) {
  const rows = useMemo(() => sections.flatMap(rowsOf), [sections]);
  const renderRow = (row: Row, index: number) => {
    if (row.kind === 'action')
      return <ActionRow {...row.item} onPress={() => onActionPressed(row.item.onPress)} />;
    if (row.kind === 'divider')
      return (
        <Cell paddingVertical="0">
          <Divider />
        </Cell>
      );
    return (
      <Cell paddingTop={index === 0 ? '300' : '600'} paddingBottom="300">
        <Text variant="heading-md" accessibilityRole="header">
          {row.title}
        </Text>
      </Cell>
    );
  };

  if (useOverlayTrayEnabled())
    return <OverlayTrayList data={rows} renderItem={renderRow} shadow estimatedItemSize={60} />;
  return (
    <List
      data={rows}
      renderItem={({ item, index }) => renderRow(item, index)}
      getItemType={({ kind }) => kind}
      shadow
      estimatedItemSize={60}
    />
  );
}

function inkOf({ disabled, type }: Pick<ActionsFocusedSheetItem, 'disabled' | 'type'>) {
  if (disabled)
    return { title: 'text-disabled', subtitle: 'text-disabled', icon: 'icon-disabled' } as const;
  if (type === 'destructive')
    return { title: 'text-critical', subtitle: 'text-critical', icon: 'text-critical' } as const;
  return { title: 'text', subtitle: 'text-secondary', icon: 'icon' } as const;
}

function ActionRow({
  title,
  subtitle,
  disabled,
  type,
  icon,
  iconUrl,
  iconProps,
  accessoryIcon,
  testID,
  onPress,
}: ActionsFocusedSheetItem) {
  const { fontScale } = useTextScaleSettings();
  const ink = inkOf({ disabled, type });

  const media = (): Pick<CellProps, 'icon' | 'image'> => {
    if (icon) return { icon: { ...pictureOf(icon), color: ink.icon } };
    if (!iconUrl) return { icon: iconProps };
    return {
      image: {
        source: { uri: iconUrl },
        size: fontScale > 1.3 ? 'regular' : 'small',
        borderRadius: 'regular',
      },
    };
  };
  return (
    <Cell
      paddingVertical="300"
      disabled={disabled}
      testID={testID}
      accessibilityLabel={title}
      accessibilityHint={subtitle}
      onPress={onPress}
      accessory={accessoryIcon && <Icon {...pictureOf(accessoryIcon)} color={ink.icon} />}
      {...media()}
    >
      <Text variant="body-md" color={ink.title}>
        {title}
      </Text>
      {subtitle && (
        <Text variant="body-xs" color={ink.subtitle}>
          {subtitle}
        </Text>
      )}
    </Cell>
  );
}
