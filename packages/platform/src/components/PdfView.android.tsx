import { StyleSheet, View } from 'react-native';
import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView';

export const PdfView = ({ path, label, onError }: PdfViewProps) => (
  <View accessible accessibilityLabel={label} style={StyleSheet.absoluteFill}>
    <PdfRendererView source={path} style={StyleSheet.absoluteFill} onError={onError} />
  </View>
);
