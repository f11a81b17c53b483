import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { SplitRow } from '../../layout/SplitRow';
import { Stepper, type StepperProps } from './Stepper';

interface Props extends StepperProps {
  style?: StyleProp<ViewStyle>;
  /** The text beside the stepper. */
  children: ReactNode;
}

/** What is counted, and its stepper at the end of the line. */
export const StepperRow = ({ style, children, ...stepper }: Props) => (
  <SplitRow end={<Stepper size="small" {...stepper} />} style={style}>
    {children}
  </SplitRow>
);
