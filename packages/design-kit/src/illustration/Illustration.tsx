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
  /** The URL of a vector image, or a component that draws one. */
  source?: string | ComponentType<DrawingProps>;
  /** "stretch" takes the container's width. */
  width?: number | 'regular' | 'stretch';
  height?: number | 'regular';
}

/** A vector drawing that grows with the user's text size. */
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
      // A new element for each address, so that a late response for the old one can't replace the
      // new image.
      return <SvgUri key={source} uri={source} onLoad={settled} onError={settled} {...size} />;
    const Drawing = source;
    return Drawing && <Drawing {...size} />;
  }, [source, drawnWidth, drawnHeight, settled]);
  return (
    <Box
      alignSelf={width === 'stretch' ? 'stretch' : 'center'}
      // A downloaded image calls `settled` when it has loaded.
      onLayout={typeof source === 'string' ? undefined : settled}
    >
      {drawing}
    </Box>
  );
}
