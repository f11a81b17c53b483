import { PADDING } from '@kit/tokens/sizes';
import { StyleSheet } from 'react-native';

/** The frame of the cards under a home tab's head. */
export const sharedStyles = StyleSheet.create({
  shadowContainer: { borderRadius: 15, backgroundColor: 'transparent' },
  cardContainer: {
    borderRadius: 15,
    overflow: 'hidden',
    padding: PADDING['padding-4xl'],
    justifyContent: 'space-between',
  },
});
