import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Icon } from '@kit/icons/Icon';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { bannerOpacity, directionOf, isDismissed, type SwipeDirection } from '../swipe-dismiss';

const AWAY = 400;
const SPRING = { mass: 0.8, stiffness: 150 };

export interface HouseAccountVisit {
  id: string;
  placeName: string;
}

interface Props {
  /** The latest first. */
  visits: HouseAccountVisit[];
  onDismiss: () => void;
}

// TODO(dining): show it on For you, with the visits of the member's house account.
/** Tells of visits on the member's house account until it is swiped away or closed. */
export function HouseAccountVisitsBanner({ visits, onDismiss }: Props) {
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

  const [latest] = visits;
  if (!latest) return null;
  const title = visits.length === 1 ? '1 visit on your house account' : `${visits.length} visits on your house account`;
  return (
    <GestureDetector gesture={pan}>
      <Animated.View style={motion}>
        <Box
          flexDirection="row"
          alignItems="center"
          gap="between-md"
          p="padding-3xl"
          radius="radius-lg"
          bg="element/background/surface"
        >
          <Icon token="fork-knife-regular" size="icon-md" />
          <Box gap="between-3xs" style={styles.words}>
            <Label.Md weight="emphasis">{title}</Label.Md>
            <Secondary.Xs>Last at {latest.placeName}</Secondary.Xs>
          </Box>
          <ButtonIcon icon="x-regular" size="small" treatment="ghost" aria-label="Dismiss" onPress={onDismiss} />
        </Box>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ words: { flex: 1 } });
