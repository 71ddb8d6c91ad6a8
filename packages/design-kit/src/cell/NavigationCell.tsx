import { CellAccessory, type NavigationChevronProps } from './accessories';
import { Cell, type CellProps } from './Cell';
import { Labels } from './Labels';

export interface NavigationCellProps extends Omit<CellProps, 'accessory' | 'children'> {
  title: string;
  subtitle?: string;
  /** Shown beside the chevron, such as the current setting. */
  label?: NavigationChevronProps['label'];
}

/** A cell that leads to another screen. */
export const NavigationCell = ({ title, subtitle, label, ...cell }: NavigationCellProps) => (
  <Cell
    accessibilityLabel={[title, subtitle, label].filter(Boolean).join(', ')}
    {...cell}
    accessory={<CellAccessory.NavigationChevron label={label} />}
  >
    <Labels subtitle={subtitle}>{title}</Labels>
  </Cell>
);
