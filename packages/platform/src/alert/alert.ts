export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

/** The system's own dialog. Without buttons it has one that reads "OK". */
export type Alert = (title: string, message?: string, buttons?: readonly AlertButton[]) => void;
export declare const alert: Alert;
