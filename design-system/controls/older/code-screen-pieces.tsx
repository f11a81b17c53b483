import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Display, Paragraph } from '../../typography/CoreTypography';
import { TextButton, type TextButtonProps } from './TextButton';

export const ContinueButton = ({ style, ...button }: TextButtonProps) => (
  <TextButton {...button} style={[styles.proceed, style]} />
);

export const MoreOptionsBtn = ({ style, ...button }: TextButtonProps) => (
  <TextButton {...button} style={[styles.more, style]} />
);

export const OptionButton = ({ style, ...button }: TextButtonProps) => (
  <TextButton intent="secondary" {...button} style={[styles.option, style]} />
);

/** One digit of a one-time code. */
export function Cell({ isFocused, style, ...text }: ComponentProps<typeof Display.XXSmall> & { isFocused?: boolean }) {
  const { borderSelected, borderTransparent } = useZelkTheme();
  return (
    <Display.XXSmall
      {...text}
      style={[styles.cell, { borderColor: isFocused ? borderSelected : borderTransparent }, style]}
    />
  );
}

export function InstructionText({ style, ...text }: ComponentProps<typeof Paragraph.Medium>) {
  return <Paragraph.Medium {...text} secondary style={[styles.instruction, style]} />;
}

const styles = StyleSheet.create({
  proceed: { marginVertical: 0, marginHorizontal: 16 },
  more: { marginTop: 24, marginHorizontal: 16, marginBottom: 8 },
  option: { margin: 0, marginBottom: 16 },
  cell: { width: 56, height: 56, lineHeight: 54, borderWidth: 1, borderRadius: 4, textAlign: 'center' },
  instruction: { marginTop: 0, marginHorizontal: 24, marginBottom: 8 },
});
