import type { ViewStyle } from 'react-native';

/**
 * The shadow below an element. Android only supports `boxShadow`, whose colour carries the opacity.
 * Colours are expected as the theme writes them: "rgba(…)".
 */
export function dropShadow(shadow: {
  color: string;
  opacity?: number;
  radius: number;
  offset: { width: number; height: number };
}): ViewStyle {
  const [red, green, blue, alpha = 1] = shadow.color.match(/[\d.]+/g)?.map(Number) ?? [];
  const opacity = alpha * (shadow.opacity ?? 1);
  return {
    boxShadow: [
      {
        offsetX: shadow.offset.width,
        offsetY: shadow.offset.height,
        blurRadius: shadow.radius,
        color: `rgba(${red}, ${green}, ${blue}, ${opacity})`,
      },
    ],
  };
}
