import { StyleSheet } from 'react-native';
import { TextButton, type TextButtonProps } from './TextButton';

export const ContinueButton = ({ style, ...button }: TextButtonProps) => (
  <TextButton {...button} style={[styles.proceed, style]} />
);

export const CancelButton = ({ style, ...button }: TextButtonProps) => (
  <TextButton {...button} style={[styles.cancel, style]} />
);

const styles = StyleSheet.create({
  proceed: { marginTop: 0, marginHorizontal: 16, marginBottom: 8 },
  cancel: { marginVertical: 0, marginHorizontal: 16 },
});
