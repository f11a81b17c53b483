import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { Heading } from '@kit/typography/families';
import { TitleRefContext } from '@kit/typography/screen-title';
import { use, useEffect, useEffectEvent, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Entrance } from './Entrance';

const FINISH_MS = 600;
const MESSAGE_EXIT_MS = 300;
const MESSAGE_MS = 4000;
const MESSAGE_OFFSET = 300;

interface Props {
  messages: string[];
  /** Fills the bar, which otherwise stops short of the end. */
  isDone: boolean;
  onComplete: () => void;
}

export function LoadingWithProgress({ messages, isDone, onComplete }: Props) {
  const backgroundColor = useZelkTheme().newTheme.color['element/foreground/content/on-surface'];
  const [index, setIndex] = useState(0);
  const [trackWidth, setTrackWidth] = useState(0);
  const progress = useSharedValue(0);
  const messageOpacity = useSharedValue(1);
  const complete = useEffectEvent(onComplete);
  const count = messages.length;

  useEffect(() => {
    if (isDone) return;
    progress.set(withTiming((index + 1) / (count + 1), { duration: MESSAGE_MS }));
    messageOpacity.set(1);
    if (index === count - 1) return;
    const timers = [
      setTimeout(() => messageOpacity.set(withTiming(0, { duration: MESSAGE_EXIT_MS })), MESSAGE_MS - MESSAGE_EXIT_MS),
      setTimeout(() => setIndex(index + 1), MESSAGE_MS),
    ];
    return () => timers.forEach(clearTimeout);
  }, [progress, messageOpacity, index, count, isDone]);

  useEffect(() => {
    if (!isDone) return;
    progress.set(withTiming(1, { duration: FINISH_MS }));
    const timer = setTimeout(() => complete(), FINISH_MS);
    return () => clearTimeout(timer);
  }, [progress, isDone]);

  const fill = useAnimatedStyle(() => ({ width: progress.get() * trackWidth }));
  const fading = useAnimatedStyle(() => ({ opacity: messageOpacity.get() }));
  return (
    <Box flex={1} justifyContent="center" gap="between-2xl" px="padding-4xl" overflow="hidden">
      {/* Read from here, since a browser's reader says only what changes later. The messages themselves come and go. */}
      <Animated.View ref={use(TitleRefContext)} {...liveRegion} style={fading}>
        <Announcement isNews>{messages[index]}</Announcement>
        <Entrance key={index} from={{ x: index === 0 ? 0 : MESSAGE_OFFSET }}>
          <Heading.Md style={{ textAlign: 'center' }}>{messages[index]}</Heading.Md>
        </Entrance>
      </Animated.View>
      <Box
        bg="element/background/container-high"
        radius="radius-2xs"
        height={8}
        onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)}
      >
        <Animated.View style={[{ height: '100%', borderRadius: 4, backgroundColor }, fill]} />
      </Box>
    </Box>
  );
}
