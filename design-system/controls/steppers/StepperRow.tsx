import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useWordsWidth } from '../../typography/larger-text';
import { Stepper, type StepperProps } from './Stepper';

interface Props extends StepperProps {
  style?: StyleProp<ViewStyle>;
  /** The text beside the stepper. */
  children: ReactNode;
}

/** What is counted, and its stepper at the end of the line. Where large text leaves no room, the stepper goes below. */
export const StepperRow = ({ style, children, ...stepper }: Props) => (
  <View style={[styles.row, style]}>
    <View style={[styles.words, { minWidth: useWordsWidth() }]}>{children}</View>
    <Stepper size="small" {...stepper} />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 16,
  },
  words: { flex: 1 },
});
