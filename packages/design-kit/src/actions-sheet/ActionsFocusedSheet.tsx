import { useI18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { FocusedSheet, type FocusedSheetProps } from '../sheet';
import { OverlayTray, useOverlayTrayEnabled } from '../tray';
import { actionsFocusedSheetStrings } from './strings';

export function useActionsFocusedSheetDefaultTitle() {
  const [i18n] = useI18n(actionsFocusedSheetStrings);
  return i18n.translate('OverflowMenuFocusedSheet.title');
}

export interface ActionsFocusedSheetProps
  extends Pick<FocusedSheetProps, 'visible' | 'onDismiss' | 'title' | 'originRef'> {
  titleHidden?: boolean;
  children?: ReactNode;
}

/** A menu of actions that rises from the lower edge. */
export function ActionsFocusedSheet({
  title,
  titleHidden = false,
  originRef,
  ...sheet
}: ActionsFocusedSheetProps) {
  const defaultTitle = useActionsFocusedSheetDefaultTitle();
  const shownTitle = titleHidden ? undefined : (title ?? defaultTitle);
  if (useOverlayTrayEnabled()) return <OverlayTray {...sheet} title={shownTitle} />;
  return <FocusedSheet {...sheet} title={shownTitle} originRef={originRef} />;
}
