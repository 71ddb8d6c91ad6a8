import { View, type ViewProps } from 'react-native';

export interface NativeContentSizeProxyProps extends Omit<ViewProps, 'onLayout'> {
  onContentSizeChange: (event: { nativeEvent: { width: number; height: number } }) => void;
}

/** A view that is always as large as its content, and reports its size. */
export const NativeContentSizeProxy = ({
  onContentSizeChange,
  style,
  ...view
}: NativeContentSizeProxyProps) => (
  <View
    collapsable={false}
    {...view}
    style={[{ alignSelf: 'flex-start' }, style]}
    onLayout={({ nativeEvent: { layout } }) =>
      onContentSizeChange({ nativeEvent: { width: layout.width, height: layout.height } })
    }
  />
);
