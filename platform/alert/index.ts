import { getAppState, onAppStateChange } from '@platform/app-state';
import { Alert } from 'react-native';
import type { ShowAlert } from './types';

/** Phones lose a dialog that is to open while the member is in another app, so it waits for their return. */
function whenInFront(open: () => void) {
  if (getAppState() !== 'background') return open();
  const stop = onAppStateChange((state) => {
    if (state !== 'active') return;
    stop();
    open();
  });
}

export const showAlert: ShowAlert = (title, message, buttons) => {
  // What Android's Back answers with, as Escape does in a browser. A question without a "Cancel" waits for its buttons.
  const wayOut = buttons?.find(({ isCancel }) => isCancel) ?? (buttons?.length === 1 ? buttons[0] : undefined);
  whenInFront(() =>
    Alert.alert(
      title,
      message,
      buttons?.map(({ text, isCancel, isDestructive, onPress }) => ({
        text,
        onPress,
        style: isCancel ? 'cancel' : (isDestructive && 'destructive') || 'default',
      })),
      { cancelable: !buttons || wayOut !== undefined, onDismiss: wayOut?.onPress },
    ),
  );
};
