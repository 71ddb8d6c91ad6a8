export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

/** Shows the system's own dialog. By default its only button is "OK". */
export type Alert = (title: string, message?: string, buttons?: readonly AlertButton[]) => void;
export declare const alert: Alert;
