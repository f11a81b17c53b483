import type { ComponentProps } from 'react';
import { type GestureResponderEvent, Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { CoreImage, type CoreImageProps } from '../../images/CoreImage';
import { AnimatedScrollView } from '../../surfaces/headers/AnimatedScrollView';
import { HeadingCompact, Paragraph } from '../../typography/CoreTypography';

/** While the keyboard is open, a tap beside the field closes it and does nothing else. */
function onlyClosesKeyboard(event: GestureResponderEvent) {
  if (!Keyboard.isVisible() || event.target === TextInput.State.currentlyFocusedInput()) return false;
  Keyboard.dismiss();
  return true;
}

export function GenericSuccessScrollView({
  contentContainerStyle,
  ...screen
}: ComponentProps<typeof AnimatedScrollView>) {
  return (
    <View style={styles.screen} onStartShouldSetResponderCapture={onlyClosesKeyboard}>
      <AnimatedScrollView {...screen} contentContainerStyle={[styles.content, contentContainerStyle]} />
    </View>
  );
}

export const GenericSuccessHeading = ({ style, ...text }: ComponentProps<typeof HeadingCompact.Medium>) => (
  <HeadingCompact.Medium {...text} style={[styles.heading, style]} />
);

export const GenericSuccessBody = ({ style, ...text }: ComponentProps<typeof Paragraph.Medium>) => (
  <Paragraph.Medium {...text} style={[styles.text, style]} />
);

export const GenericSuccessNotice = GenericSuccessBody;

export const GenericSuccessImage = ({ style, ...image }: CoreImageProps) => (
  <CoreImage {...image} style={[styles.image, style]} />
);

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingBottom: 24 },
  heading: { marginTop: 0, marginHorizontal: 24, marginBottom: 16 },
  text: { padding: 24 },
  image: { width: '100%', height: '100%' },
});
