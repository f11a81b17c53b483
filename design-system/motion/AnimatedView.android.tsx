import { View, type ViewProps } from 'react-native';
import type { AnimatedViewProps } from './AnimatedView';

/** Android shows the content at once: layout animations there can leave views behind. */
export function AnimatedView({ entering, exiting, layout, sharedTransitionTag, ...rest }: AnimatedViewProps) {
  return <View {...(rest as ViewProps)} />;
}
