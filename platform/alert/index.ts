import { Alert } from 'react-native';
import type { ShowAlert } from './types';

export const showAlert: ShowAlert = (title, message, buttons) => {
  // What Android's Back answers with, as Escape does in a browser. A question without a "Cancel" waits for its buttons.
  const wayOut = buttons?.find(({ isCancel }) => isCancel) ?? (buttons?.length === 1 ? buttons[0] : undefined);
  Alert.alert(
    title,
    message,
    buttons?.map(({ text, isCancel, isDestructive, onPress }) => ({
      text,
      onPress,
      style: isCancel ? 'cancel' : (isDestructive && 'destructive') || 'default',
    })),
    { cancelable: !buttons || wayOut !== undefined, onDismiss: wayOut?.onPress },
  );
};
