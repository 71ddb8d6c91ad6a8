import { useEffect, useEffectEvent, useRef } from 'react';
import { iife } from '../client/iife';
import type { BaseWebViewClient } from '../types/client';
import type { Insets } from '../types/host';

export const INJECTION_DELAY = 100;
/** Smaller changes are caused by the animations of screens, and are temporary. */
export const INSET_THRESHOLD = 3;

const sides = ['top', 'right', 'bottom', 'left'] as const;
const prefix = '--mobile-bridge-safearea-';
/** A modal's insets until its screen has sent them. */
const modalDefaults: Insets = { top: 0, right: 0, bottom: 50, left: 0 };

/** Passes the safe area insets to the page's styles. */
export function setSafeAreaPaddingScript(modal: boolean, isRoot: boolean, insets?: Insets): string {
  if (!insets) return '';
  const own = sides.map((side) => [
    `${prefix}${modal ? 'modal-' : ''}${side}`,
    `${Math.floor(insets[side])}px`,
  ]);
  const defaults = sides.map((side) => [`${prefix}modal-${side}`, `${modalDefaults[side]}px`]);
  return iife(`
    const { style } = document.documentElement;
    for (const [name, value] of ${JSON.stringify(own)})
      if (style.getPropertyValue(name) !== value) style.setProperty(name, value);
    for (const [name, value] of ${JSON.stringify(isRoot ? defaults : [])})
      if (!style.getPropertyValue(name)) style.setProperty(name, value);
  `);
}

interface InjectionOptions {
  focused: boolean;
  client: Pick<BaseWebViewClient, 'injectJavaScript' | 'addLoadEndedListener'>;
  safeAreaInsets?: Insets;
  modal: boolean;
  isRoot: boolean;
}

/** Updates the safe area insets of the page while this screen shows it. */
export function useSafeAreaInjection(options: InjectionOptions) {
  const { focused, client, safeAreaInsets, modal, isRoot } = options;
  const injected = useRef<Insets>(undefined);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const inject = useEffectEvent(() => {
    clearTimeout(timer.current);
    if (!focused) return;
    const script = setSafeAreaPaddingScript(modal, isRoot, safeAreaInsets);
    if (script) client.injectJavaScript(script);
    injected.current = safeAreaInsets;
  });
  const injectLater = useEffectEvent(() => {
    const { current: last } = injected;
    const isNear =
      last &&
      safeAreaInsets &&
      sides.every((side) => Math.abs(safeAreaInsets[side] - last[side]) < INSET_THRESHOLD);
    if (!focused || isNear) return;
    clearTimeout(timer.current);
    timer.current = setTimeout(inject, INJECTION_DELAY);
  });

  const { top, right, bottom, left } = safeAreaInsets ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: any of these may change what the page needs
  useEffect(injectLater, [top, right, bottom, left, client, modal, isRoot]);
  const wasFocused = useRef(focused);
  useEffect(() => {
    if (focused && !wasFocused.current) inject();
    wasFocused.current = focused;
  }, [focused]);
  useEffect(() => client.addLoadEndedListener(() => inject()), [client]);
  useEffect(() => () => clearTimeout(timer.current), []);
}
