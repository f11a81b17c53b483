import type { ShowAlert } from './types';

/** A browser's dialogs have an "OK" and a "Cancel" at most: the first button that is no cancel is the "OK". */
export const showAlert: ShowAlert = (title, message, buttons = []) => {
  const text = [title, message].filter(Boolean).join('\n\n');
  const accept = buttons.find(({ isCancel }) => !isCancel);
  const cancel = buttons.find(({ isCancel }) => isCancel);
  if (buttons.length < 2) {
    globalThis.alert(text);
    buttons[0]?.onPress?.();
    return;
  }
  const chosen = globalThis.confirm(text) ? accept : cancel;
  chosen?.onPress?.();
};
