import { AnimatedView } from '@kit/motion/AnimatedView';
import type { ReactNode } from 'react';
import { FadeIn, FadeOut } from 'react-native-reanimated';

const ENTERING = FadeIn.duration(280);
const EXITING = FadeOut.duration(1);

export default function FadeInRow({ children }: { children: ReactNode }) {
  return (
    <AnimatedView entering={ENTERING} exiting={EXITING}>
      {children}
    </AnimatedView>
  );
}
