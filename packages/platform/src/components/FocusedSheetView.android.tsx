import { Modal, requireNativeComponent, StyleSheet, UIManager, View } from 'react-native';
import { useOwnWindow } from '../app-state/ownWindows';
import { useDebouncedPressesAround } from '../debounce/debouncePresses';
import type { FocusedSheetViewProps } from './FocusedSheetView';

/** Used if the host application has no sheet of its own. */
const PlainSheet = ({ visible, sheetSizes, children, ...props }: FocusedSheetViewProps) => (
  <Modal
    transparent
    animationType="slide"
    visible={visible}
    onRequestClose={() => {
      props.onDismiss?.({ nativeEvent: {} });
      props.onDidDismiss?.({ nativeEvent: {} });
    }}
  >
    <View style={styles.window}>
      <View style={{ height: sheetSizes.includes('medium') ? '50%' : '92%' }}>{children}</View>
    </View>
  </Modal>
);

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
});

const SystemSheet = UIManager.hasViewManagerConfig('FocusedSheet')
  ? requireNativeComponent<FocusedSheetViewProps>('FocusedSheet')
  : PlainSheet;

export function FocusedSheetView({ label, ...props }: FocusedSheetViewProps) {
  useDebouncedPressesAround(props.visible);
  useOwnWindow(props.visible);
  return <SystemSheet {...props} />;
}
