import { useI18n } from '@ledgora/i18n';
import { useEffect, useRef } from 'react';
import { GestureDetector, type GestureType } from 'react-native-gesture-handler';
import { Box } from '../box';
import { useAccessibilityFocus } from '../hooks';
import { Icon } from '../icons';
import { draggableListStrings } from './strings';

export const DragSign = () => (
  <Box padding="300">
    <Icon type="drag-handle" color="icon-secondary" />
  </Box>
);

interface DragHandleProps {
  label: string;
  index: number;
  count: number;
  isHidden: boolean;
  gesture: GestureType;
  moveTo: (place: number) => void;
}

/**
 * The handle by which a row is dragged. For keyboards and screen readers it is a control whose
 * value is the row's position.
 */
export function DragHandle({ label, index, count, isHidden, gesture, moveTo }: DragHandleProps) {
  const [i18n] = useI18n(draggableListStrings);
  const [handle, focus] = useAccessibilityFocus();
  const hasMoved = useRef(false);
  const moveBy = (step: number) => {
    const place = index + step;
    if (place < 0 || place >= count) return;
    hasMoved.current = true;
    moveTo(place);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: a moved element loses the focus
  useEffect(() => {
    if (hasMoved.current) focus();
    hasMoved.current = false;
  }, [index, focus]);

  return (
    <Box
      ref={handle}
      opacity={isHidden ? 0 : 1}
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={i18n.translate('move', { item: label })}
      aria-valuetext={i18n.translate('place', { place: index + 1, count })}
      aria-valuemin={1}
      aria-valuemax={count}
      aria-valuenow={index + 1}
      aria-orientation="vertical"
      tabIndex={0}
      onKeyDown={(event) => {
        const step = steps[event.nativeEvent.key];
        if (!step) return;
        event.preventDefault();
        moveBy(step);
      }}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      // Upwards means towards the first row.
      onAccessibilityAction={({ nativeEvent }) =>
        moveBy(nativeEvent.actionName === 'increment' ? -1 : 1)
      }
    >
      <GestureDetector gesture={gesture}>
        <Box collapsable={false}>
          <DragSign />
        </Box>
      </GestureDetector>
    </Box>
  );
}

const steps: Record<string, number | undefined> = { ArrowUp: -1, ArrowDown: 1 };
