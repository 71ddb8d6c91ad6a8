import { ThemeContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Picture } from './StillPage';

// The app can't take a picture of a web view. A plain one covers the page that has come along from another screen.
export const copyPage = async () => 'plain';

export function StillPage({ isLeft, onShown }: Picture) {
  const backgroundColor = useContext(ThemeContext)?.colors.background ?? '#fff';
  useEffect(() => {
    onShown();
    return onShown;
  }, [onShown]);
  if (!isLeft) return null;
  return <View testID="plain-page" style={[StyleSheet.absoluteFill, { backgroundColor }]} />;
}
