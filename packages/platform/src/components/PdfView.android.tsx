import { StyleSheet } from 'react-native';
import PdfRendererView from 'react-native-pdf-renderer';
import type { PdfViewProps } from './PdfView';

export const PdfView = ({ path, onError }: PdfViewProps) => (
  <PdfRendererView source={path} style={StyleSheet.absoluteFill} onError={onError} />
);
