export interface AlertButton {
  text: string;
  onPress?: () => void;
  isCancel?: boolean;
  isDestructive?: boolean;
}

/** The system's own dialog. Without buttons it has one that closes it. */
export type ShowAlert = (title: string, message?: string, buttons?: AlertButton[]) => void;
