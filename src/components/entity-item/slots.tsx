import { Text, useTextScaleSettings } from '@ledgora/design-kit';
import type { ColorKey } from '@ledgora/design-tokens';
import { Children, isValidElement, type PropsWithChildren, type ReactNode } from 'react';

/** Markers: `EntityItem` finds them among its children and places them. */
export const Leading = ({ children }: PropsWithChildren) => children;
export const Content = ({ children }: PropsWithChildren) => children;
export const Trailing = ({ children }: PropsWithChildren) => children;
export const Actions = ({ children }: PropsWithChildren) => children;

/** Large texts aren't cut off. */
const useLines = (given?: number) =>
  useTextScaleSettings().isAccessibleFontScale ? undefined : (given ?? 1);

interface TitleProps {
  title: string;
  color?: ColorKey;
  numberOfLines?: number;
}
export const Title = ({ title, color = 'text', numberOfLines }: TitleProps) => (
  <Text variant="body+" color={color} numberOfLines={useLines(numberOfLines)}>
    {title}
  </Text>
);

interface DescriptionProps {
  text: string;
  color?: ColorKey;
  numberOfLines?: number;
}
export const Description = ({
  text,
  color = 'text-secondary',
  numberOfLines,
}: DescriptionProps) => (
  <Text variant="bodySmall" color={color} numberOfLines={useLines(numberOfLines)}>
    {text}
  </Text>
);

export function readSlots(children: ReactNode) {
  const all = Children.toArray(children);
  const slot = (marker: typeof Leading) =>
    all.flatMap((child) =>
      isValidElement<PropsWithChildren>(child) && child.type === marker
        ? Children.toArray(child.props.children)
        : [],
    );
  return {
    leading: slot(Leading),
    content: slot(Content),
    trailing: slot(Trailing),
    actions: slot(Actions),
  };
}

/** What a screen reader says for the row: its title and description. */
export const contentLabel = (content: readonly ReactNode[]): string =>
  content
    .map((child) => {
      if (!isValidElement<Partial<TitleProps & DescriptionProps>>(child)) return undefined;
      if (child.type === Title) return child.props.title;
      return child.type === Description ? child.props.text : undefined;
    })
    .filter(Boolean)
    .join(', ');
