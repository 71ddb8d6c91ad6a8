import { useI18n } from '@ledgora/i18n';
import type { HeaderLeft, HeaderRight, OtherSite } from '@ledgora/mobile-bridge';
import { useLayoutEffect, useMemo, useState } from 'react';
import { TitleBar, type TitleBarProps } from '#components/title-bar';
import type { AdminNavigation } from './adminNavigation';
import { mobileBridgeHeaderStrings } from './strings';
import { useMobileBridgeBackPrevention } from './useMobileBridgeBackPrevention';

interface HeaderOptions {
  /** The page has unsaved changes. */
  dirty: boolean;
  otherSite?: OtherSite;
  navigation: AdminNavigation;
  defaultHeaderTitle?: string;
  disableMobileBridgeHeader: boolean;
  sheet: boolean;
}

interface Header {
  /** While it is undefined, the route's own header is shown. */
  title?: string;
  isHidden?: boolean;
  /** Replaces the back button. */
  left?: { action: 'cancel' | 'close'; onPress?: () => unknown };
  save?: () => unknown;
}

/** A host name can start with another site's name, so its start is cut off and never its end. */
const endOf = (host: string) => (host.length > 20 ? `…${host.slice(-20)}` : host);

/** The native header, which the bridge updates for the page. */
export function useMobileBridgeHeaders(options: HeaderOptions) {
  const { dirty, otherSite, navigation, defaultHeaderTitle, sheet } = options;
  const { disableMobileBridgeHeader } = options;
  const { untrustedHost, comeBack } = otherSite ?? {};
  const [i18n] = useI18n(mobileBridgeHeaderStrings);
  const { handleBackAttempted } = useMobileBridgeBackPrevention(dirty, navigation, comeBack);
  const [canGoBack] = useState(navigation.canGoBack);
  const [header, setHeader] = useState<Header>({ title: defaultHeaderTitle || undefined });

  useLayoutEffect(() => {
    const { left, save, isHidden } = header;
    // An untrusted page can't set the title, so that it can't pretend to be the bank's.
    const title = untrustedHost ? endOf(untrustedHost) : header.title;
    const isShown = untrustedHost !== undefined || !(disableMobileBridgeHeader || isHidden);
    navigation.setOptions({ headerShown: isShown });
    if (!isShown || title === undefined) return;
    const leave = left ? () => void left.onPress?.() : (comeBack ?? navigation.goBack);
    const asksFirst = dirty || left?.action === 'cancel';
    const onPress = asksFirst ? () => handleBackAttempted({ resumeBack: leave }) : leave;
    const back = canGoBack ? { label: i18n.translate('back'), onPress } : undefined;
    const leftAction: TitleBarProps['leftAction'] = left
      ? { icon: 'cross', label: i18n.translate(left.action), onPress }
      : back;
    const rightAction = save && {
      icon: 'checkmark' as const,
      label: i18n.translate('save'),
      // Returns the promise, so that a second press is ignored until the page has answered.
      onPress: () => save(),
    };
    navigation.setOptions({
      // If the page has set no title, screen readers use the route's.
      ...(title && { title }),
      header: () => <TitleBar {...{ title, leftAction, rightAction, sheet }} />,
    });
  }, [
    header,
    dirty,
    untrustedHost,
    comeBack,
    canGoBack,
    disableMobileBridgeHeader,
    sheet,
    i18n,
    navigation,
    handleBackAttempted,
  ]);

  // The bridge calls these functions for as long as the screen exists.
  const controls = useMemo(() => {
    const change = (next: (now: Header) => Partial<Header>) =>
      setHeader((now) => ({ ...now, ...next(now) }));
    return {
      showHeader: (isShown: boolean) => change(() => ({ isHidden: !isShown })),
      setHeaderTitle: (title: string) => change(() => ({ title })),
      /** Lets the user leave a page that has never set a title. */
      showWayBack: () => change(({ title = '' }) => ({ title })),
      setHeaderLeft({ action, onPress }: HeaderLeft) {
        change(() => ({ left: action && { action, onPress } }));
      },
      setHeaderRight(item?: HeaderRight) {
        if (item && item.__type !== 'save') return;
        // A page without a title of its own hasn't loaded yet, so it has nothing to save.
        change(({ title }) => ({ save: title === undefined ? undefined : item?.onPress }));
      },
    };
  }, []);

  return { ...controls, defaultHeaderTitle };
}
