import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { bannerOpacity, directionOf, isDismissed, type SwipeDirection } from '../swipe-dismiss';
import type { VisitsProps } from './HouseAccountVisitsBanner';

const AWAY = 400;
const SPRING = { mass: 0.8, stiffness: 150 };

export default function SwipeableVisits({ visits, onOpen, onDismiss }: VisitsProps) {
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const direction = useSharedValue<SwipeDirection>('none');
  const isDragged = useSharedValue(false);

  const pan = usePanGesture({
    onActivate: () => {
      'worklet';
      isDragged.set(true);
    },
    onUpdate: (travel) => {
      'worklet';
      if (direction.get() === 'none') direction.set(directionOf(travel));
      else if (direction.get() === 'horizontal') x.set(travel.translationX);
      else y.set(Math.max(0, travel.translationY));
    },
    onDeactivate: (travel) => {
      'worklet';
      isDragged.set(false);
      const isAway = isDismissed(direction.get(), travel);
      const offset = direction.get() === 'horizontal' ? x : y;
      offset.set(
        withSpring(isAway ? Math.sign(offset.get()) * AWAY : 0, SPRING, (finished) => {
          'worklet';
          if (!finished) return;
          if (isAway) scheduleOnRN(onDismiss);
          else direction.set('none');
        }),
      );
    },
  });

  const motion = useAnimatedStyle(() => ({
    opacity: bannerOpacity(direction.get(), x.get(), y.get()),
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: withSpring(isDragged.get() ? 0.98 : 1) }],
  }));

  return (
    <GestureDetector gesture={pan}>
      <Animated.View style={motion}>
        <RowGroup
          title="At your table"
          action={
            <ButtonIcon icon="x-regular" size="small" treatment="ghost" aria-label="Dismiss" onPress={onDismiss} />
          }
        >
          {visits.map(({ id, placeName, note }) => (
            <LinkRow key={id} icon="fork-knife-regular" title={placeName} note={note} onPress={() => onOpen(id)} />
          ))}
        </RowGroup>
      </Animated.View>
    </GestureDetector>
  );
}
