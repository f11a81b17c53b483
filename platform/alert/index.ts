import { Alert } from 'react-native';
import type { ShowAlert } from './types';

export const showAlert: ShowAlert = (title, message, buttons) =>
  Alert.alert(
    title,
    message,
    buttons?.map(({ text, isCancel, isDestructive, onPress }) => ({
      text,
      onPress,
      style: isCancel ? 'cancel' : (isDestructive && 'destructive') || 'default',
    })),
  );
