import type { ReactNode } from 'react';
import { useState } from 'react';
import { Image, type ImageProps, StyleSheet } from 'react-native';
import { Box, type BoxProps } from '../box';
import { Bone } from '../skeleton';

export interface FastImageBoxProps
  extends Pick<BoxProps, 'borderColor' | 'borderWidth' | 'borderRadius' | 'testID'>,
    Pick<ImageProps, 'source' | 'resizeMode'> {
  width: number;
  height: number;
  /** Keeps the place with a grey shape until the image is there. */
  showPlaceholder?: boolean;
  onLoad?: () => void;
  onError?: () => void;
}

/** An image in a themed frame. The platform keeps what it has loaded. */
export function FastImageBox({
  source,
  width,
  height,
  resizeMode = 'cover',
  showPlaceholder = false,
  onLoad,
  onError,
  ...frame
}: FastImageBoxProps): ReactNode {
  const [settled, setSettled] = useState<ImageProps['source']>();
  const settle = (callback?: () => void) => () => {
    setSettled(source);
    callback?.();
  };
  return (
    <Box {...frame} width={width} height={height} overflow="hidden">
      {showPlaceholder && (!source || addressOf(settled) !== addressOf(source)) && (
        <Bone width={width} height={height} />
      )}
      <Image
        source={source}
        resizeMode={resizeMode}
        onLoad={settle(onLoad)}
        onError={settle(onError)}
        style={StyleSheet.absoluteFill}
      />
    </Box>
  );
}

/** Callers make a new record for the same image at every drawing. */
export const addressOf = (source: ImageProps['source'] | undefined) =>
  source && typeof source === 'object' && 'uri' in source ? source.uri : source;
