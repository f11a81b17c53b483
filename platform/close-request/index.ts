import { BackHandler } from 'react-native';

/**
 * Hears the member's wish to leave what lies on top: the phone's back button or gesture. The newest listener is asked
 * first; returns what stops listening.
 */
export function onCloseRequest(close: () => void): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
    close();
    return true;
  });
  return () => subscription.remove();
}
