import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView';

export function PdfView({ path, label, onError }: PdfViewProps) {
  const [width, setWidth] = useState(0);
  return (
    <View
      accessible
      accessibilityLabel={label}
      style={StyleSheet.absoluteFill}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <PdfRendererView
          // The library gives each page its height only once, and would leave it small on a phone that was turned.
          key={width}
          source={path}
          style={StyleSheet.absoluteFill}
          onError={onError}
        />
      )}
    </View>
  );
}
