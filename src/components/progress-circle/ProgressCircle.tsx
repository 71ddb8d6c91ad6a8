import { useValtrioTheme } from '@ledgora/design-tokens';
import Svg, { Circle, Path } from 'react-native-svg';

const sides = { small: 'iconSmall', medium: 'iconMedium' } as const;

const palettes = {
  default: {
    fill: 'surface-highlight-subtle',
    stroke: 'surface-highlight',
    empty: 'surface-highlight-subtle',
  },
  neutral: {
    fill: 'bg-fill-secondary',
    stroke: 'content-inverse-primary',
    empty: 'bg-fill-secondary',
  },
} as const;

const glyphs = {
  small: {
    pending: 'M8 4.67V8L10 10',
    denied: 'M5.33 8H10.67',
    complete: 'M5.33 8L7.33 10L10.67 6',
  },
  medium: { pending: 'M12 7V12L15 15', denied: 'M8 12H16', complete: 'M8 12L11 15L16 9' },
} as const;

const STROKE_WIDTH = 2.5;
const SMALLEST_FRACTION = 0.02;

/** The fraction that is drawn: a small progress is enlarged so that it can be seen. */
export function shownFraction(progress: number): number {
  if (!Number.isFinite(progress) || progress <= 0) return 0;
  return Math.max(Math.min(progress, 1), SMALLEST_FRACTION);
}

export interface ProgressCircleProps {
  /** A number from 0 to 1. */
  progress: number;
  size?: keyof typeof sides;
  variant?: keyof typeof palettes;
  status?: keyof (typeof glyphs)['small'];
}

/** Shows a fraction as an arc that starts at twelve o'clock. */
export function ProgressCircle({
  progress,
  size = 'medium',
  variant = 'default',
  status,
}: ProgressCircleProps) {
  const { dimensions, colors } = useValtrioTheme();
  const side = dimensions[sides[size]];
  const { fill, stroke, empty } = palettes[variant];
  const center = { cx: side / 2, cy: side / 2 };
  const radius = side / 2 - STROKE_WIDTH / 2;
  const circumference = 2 * Math.PI * radius;
  const shown = shownFraction(progress);
  const line = { fill: 'none', strokeWidth: STROKE_WIDTH } as const;

  return (
    <Svg width={side} height={side} viewBox={`0 0 ${side} ${side}`}>
      {shown > 0 && !status ? (
        <Circle {...center} r={side / 2} fill={colors[fill]} />
      ) : (
        <Circle {...center} {...line} r={radius} stroke={colors[empty]} />
      )}
      {shown > 0 && (
        <Circle
          {...center}
          {...line}
          r={radius}
          stroke={colors[stroke]}
          strokeDasharray={[circumference, circumference]}
          strokeDashoffset={circumference * (1 - shown)}
          strokeLinecap="round"
          strokeLinejoin={status && 'round'}
          transform={`rotate(-90 ${center.cx} ${center.cy})`}
        />
      )}
      {status && (
        <Path
          {...line}
          d={glyphs[size][status]}
          stroke={colors[status === 'complete' ? stroke : empty]}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
}
