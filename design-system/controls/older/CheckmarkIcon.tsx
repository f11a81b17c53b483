import type { StyleProp, ViewStyle } from 'react-native';
import ZelkIcon from '../../icons/ZelkIcon';

export interface CheckmarkIconProps {
  width?: number;
  height?: number;
  color?: string;
  /** In a circle. */
  outlined?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function CheckmarkIcon({ width = 12, height = 12, outlined = false, ...icon }: CheckmarkIconProps) {
  return <ZelkIcon {...icon} name={outlined ? 'check-circle-regular' : 'check-bold'} width={width} height={height} />;
}
