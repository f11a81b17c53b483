/** In a browser gestures need nothing above them, so their library comes with the first screen that has one. */
export { View as GestureRoot } from 'react-native';
