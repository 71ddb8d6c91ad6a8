import { useEffect, useRef } from 'react';
import type { GlowCanvasProps } from './GlowCanvas';
import { computeGlowPositions, createGlowShape, glowColors, wrapAroundColors } from './glow';

interface Stroke {
  width: number;
  blur: number;
  blend?: GlobalCompositeOperation;
  paint: string | CanvasGradient;
  opacity?: number;
  /** Drawn inside the outline instead of centred on it. */
  isInside?: boolean;
}

const hardLayers = [
  { width: 6, blur: 8 },
  { width: 4, blur: 4 },
  { width: 2, blur: 2 },
];
const softLayers = [
  { width: 2.5, blur: 1 },
  { width: 6, blur: 7 },
];
/** Cards lower than this get paler colours. */
const FULL_HEIGHT = 200;

function draw(
  canvas: CanvasRenderingContext2D,
  { kind, width, height, radii, ground }: GlowCanvasProps,
) {
  const positions = computeGlowPositions(width, height);
  const sweep = (colors: readonly string[]) => {
    const gradient = canvas.createConicGradient(Math.PI / 2, width / 2, height / 2);
    positions.forEach((position, i) => gradient.addColorStop(position, colors[i] ?? ''));
    return gradient;
  };
  const opacity = Math.min(Math.sqrt(height / FULL_HEIGHT), 1);
  const strokes: Stroke[] = [
    { width: 48, blur: 12, paint: ground },
    ...hardLayers.map((layer, i) => ({
      ...layer,
      blend: 'hard-light' as const,
      paint: sweep(wrapAroundColors(glowColors[kind][i] ?? glowColors[kind][0])),
      opacity,
      isInside: true,
    })),
    ...softLayers.map((layer) => ({
      ...layer,
      blend: 'soft-light' as const,
      paint: 'white',
      isInside: true,
    })),
    // Erases the outline itself, so that the light begins just inside.
    { width: 4, blur: 2, blend: 'destination-out', paint: 'black' },
  ];

  canvas.clip(new Path2D(createGlowShape(width, height, radii).clip));
  for (const stroke of strokes) {
    const inset = stroke.isInside ? stroke.width / 2 : 0;
    canvas.globalCompositeOperation = stroke.blend ?? 'source-over';
    canvas.globalAlpha = stroke.opacity ?? 1;
    canvas.filter = `blur(${stroke.blur}px)`;
    canvas.lineWidth = stroke.width;
    canvas.strokeStyle = stroke.paint;
    canvas.stroke(new Path2D(createGlowShape(width, height, radii, inset).clip));
  }
}

export function GlowCanvas(props: GlowCanvasProps) {
  const { kind, width, height, radii, ground } = props;
  const element = useRef<HTMLCanvasElement>(null);
  const scale = globalThis.devicePixelRatio || 1;
  useEffect(() => {
    const canvas = element.current?.getContext('2d');
    if (!canvas) return;
    canvas.reset();
    canvas.scale(scale, scale);
    draw(canvas, { kind, width, height, radii, ground });
  }, [kind, width, height, radii, ground, scale]);
  return (
    <canvas
      ref={element}
      width={width * scale}
      height={height * scale}
      style={{ position: 'absolute', inset: 0, width, height }}
    />
  );
}
