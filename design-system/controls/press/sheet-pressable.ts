import { Pressable } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';

/** Inside a sheet that follows the finger, a plain pressable would lose its press to the drag. */
export const SheetPressable = Animated.createAnimatedComponent(Pressable);
