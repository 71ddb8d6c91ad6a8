import { sayScreen } from '@ledgora/platform';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useLayoutEffect } from 'react';

/** Lets screen readers announce a sheet, or another screen that covers the app, by its heading. */
export function useScreenName(heading: string | false | undefined): void {
  useScreenTitle(heading);
  useStageName(heading);
}

/** Names a screen for browsers alone, where its stages say their own names. */
export function useScreenTitle(heading: string | false | undefined): void {
  const navigation = useContext(NavigationContext);
  useLayoutEffect(() => {
    if (heading) navigation?.setOptions({ title: heading });
  }, [navigation, heading]);
}

/** Lets screen readers announce a page that opens, or what replaces the content of a screen, by its heading. */
export function useStageName(heading: string | false | undefined): void {
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    // A page may get its title only once another one covers it.
    if (heading && navigation?.isFocused() !== false) sayScreen(heading);
  }, [navigation, heading]);
}
