/*
 * Stacks a title over an optional subtitle. The title's variant comes from the surrounding cell,
 * which also derives the height of its icon and checkbox from it, so they line up with the title.
 */
import type { ColorKey } from '@ledgora/design-tokens';
import { type ReactNode, useContext } from 'react';
import { Text, type TextProps } from '../text';
import { CellContext } from './CellContext';

export interface LabelsProps extends Pick<TextProps, 'ellipsizeMode' | 'numberOfLines'> {
  /** The title. */
  children?: ReactNode;
  color?: ColorKey;
  subtitle?: string;
  maxSubtitleLines?: number;
  subtitleColor?: ColorKey;
}

/**
 * `numberOfLines` and `ellipsizeMode` end up in `title` and leave the subtitle alone.
 */
export function Labels({
  children,
  color,
  subtitle,
  maxSubtitleLines,
  subtitleColor = 'text-secondary',
  ...title
}: LabelsProps) {
  const { titleVariant } = useContext(CellContext);
  return (
    <>
      <Text variant={titleVariant} color={color} {...title}>
        {children}
      </Text>
      {subtitle && (
        <Text variant="body-xs" color={subtitleColor} numberOfLines={maxSubtitleLines}>
          {subtitle}
        </Text>
      )}
    </>
  );
}
