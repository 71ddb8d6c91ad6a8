import { useTheme } from '@ledgora/design-tokens';
import { type ComponentType, useMemo } from 'react';
import { SvgUri } from 'react-native-svg';
import { Box } from '../box';
import { useIdlingResourceCallback } from '../harness/idling';
import { useTextScaleSettings } from '../layout/useTextScaleSettings';

/** The key of the theme's dimensions that holds a named size; nothing for measures. */
export const illustrationSizeToThemeKey = (size?: unknown) =>
  size === undefined || size === 'regular' ? 'illustration' : undefined;

interface DrawingProps {
  width?: number;
  height?: number;
}

export interface IllustrationProps {
  /** The address of a vector image, or a component that draws. */
  source?: string | ComponentType<DrawingProps>;
  /** "stretch" takes the container's width. */
  width?: number | 'regular' | 'stretch';
  height?: number | 'regular';
}

/** A vector drawing that grows with the size that people read texts in. */
export function Illustration({ source, width, height }: IllustrationProps) {
  const { dimensions } = useTheme();
  const { fontScale } = useTextScaleSettings();
  const settled = useIdlingResourceCallback();
  const usual = dimensions.illustration * fontScale;
  const drawnWidth = typeof width === 'number' ? width : width === 'stretch' ? undefined : usual;
  const drawnHeight = typeof height === 'number' ? height : usual;

  const drawing = useMemo(() => {
    const size = { width: drawnWidth, height: drawnHeight };
    if (typeof source === 'string')
      // A new address starts afresh, or a slow answer to the old one could still arrive.
      return <SvgUri key={source} uri={source} onLoad={settled} onError={settled} {...size} />;
    const Drawing = source;
    return Drawing && <Drawing {...size} />;
  }, [source, drawnWidth, drawnHeight, settled]);
  return (
    <Box
      alignSelf={width === 'stretch' ? 'stretch' : 'center'}
      // An image that is still on its way tells by itself.
      onLayout={typeof source === 'string' ? undefined : settled}
    >
      {drawing}
    </Box>
  );
}
