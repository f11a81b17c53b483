import { BackHandler } from 'react-native';

/**
 * Hears the member's wish to leave what lies on top: the phone's back button or gesture. The newest listener is asked
 * first; one that gives false leaves it to those before. Returns what stops listening.
 */
export function onCloseRequest(close: () => boolean): () => void {
  const subscription = BackHandler.addEventListener('hardwareBackPress', close);
  return () => subscription.remove();
}
