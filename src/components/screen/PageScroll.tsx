import { ScrollView, type ScrollViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScreenFooterHeight, useScreenHeaderHeight } from './Screen';

/** The body of a page that scrolls between its header and its footer. */
export function PageScroll(props: ScrollViewProps) {
  const paddingTop = useScreenHeaderHeight();
  const paddingBottom = Math.max(useScreenFooterHeight(), useSafeAreaInsets().bottom);
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ flexGrow: 1, paddingTop, paddingBottom }}
      {...props}
    />
  );
}
