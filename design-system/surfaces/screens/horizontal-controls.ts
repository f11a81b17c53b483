import { StyleSheet } from 'react-native';

/** A horizontal scroller whose ends fade out, with a button at each end for a mouse. */
export const horizontalScrollerStyles = StyleSheet.create({
  container: { position: 'relative', width: '100%' },
  scrollView: { flexGrow: 0 },
  contentContainer: { flexDirection: 'row', alignItems: 'center' },
  fade: { position: 'absolute', top: 0, bottom: 0, width: 64 },
  leftFade: { left: 0 },
  rightFade: { right: 0 },
  scrollButton: { position: 'absolute', top: 0, bottom: 0, width: 36, alignItems: 'center', justifyContent: 'center' },
  leftButton: { left: 0 },
  rightButton: { right: 0 },
});
