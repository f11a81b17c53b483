import { Paragraph } from '@kit/typography/CoreTypography';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';

export const InstructionTitle = ({ style, ...text }: ComponentProps<typeof Paragraph.Large>) => (
  <Paragraph.Large {...text} style={[styles.instruction, style]} />
);

export const InstructionText = ({ style, ...text }: ComponentProps<typeof Paragraph.Medium>) => (
  <Paragraph.Medium {...text} style={[styles.instruction, style]} />
);

const styles = StyleSheet.create({
  instruction: { marginTop: 0, marginHorizontal: 24, marginBottom: 20 },
});
