import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

const entrances: Record<string, Keyframe[]> = {
  none: [],
  fade: [{ opacity: 0 }, { opacity: 1 }],
  fade_from_bottom: [
    { opacity: 0, translate: '0 8%' },
    { opacity: 1, translate: '0 0' },
  ],
  slide_from_left: [{ translate: '-100% 0' }, { translate: '0 0' }],
  slide_from_bottom: [{ translate: '0 100%' }, { translate: '0 0' }],
  slide_from_right: [{ translate: '100% 0' }, { translate: '0 0' }],
};
/** How a screen moves aside when another one slides over it. */
export const givingWay: Keyframe[] = [{ translate: '0 0' }, { translate: '-25% 0' }];

/** The animation of a screen that opens. When it closes, the same one runs backwards. */
export function entranceOf({ animation, presentation }: NativeStackNavigationOptions): Keyframe[] {
  const usual = /transparent/i.test(presentation ?? '')
    ? 'fade'
    : (presentation ?? 'card') === 'card'
      ? 'slide_from_right'
      : 'slide_from_bottom';
  return entrances[animation ?? usual] ?? entrances[usual] ?? [];
}
