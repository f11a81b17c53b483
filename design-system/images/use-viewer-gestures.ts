import { useEffect, useState } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { clamp, useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { SETTLE_SPRING } from '../motion/animation-curves';

const MAX_SCALE = 5;
const TOGGLE_SCALE = 2.5;
/** How far ahead a flick is projected when deciding whether it turns the page. */
const FLICK_SECONDS = 0.15;
const DISMISS_DISTANCE = 120;

interface ViewerGestureOptions {
  index: number;
  count: number;
  width: number;
  height: number;
  /** Of the current image, once known. */
  aspectRatio?: number;
  onPage: (index: number) => void;
  onDismiss: () => void;
}

/** A drag pages while the image fits, and pans it while it is zoomed. A lone image can be dragged away. */
export function useViewerGestures({
  index,
  count,
  width,
  height,
  aspectRatio,
  onPage,
  onDismiss,
}: ViewerGestureOptions) {
  /** In pages. */
  const position = useSharedValue(index);
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const [isZoomed, setZoomed] = useState(false);
  const imageWidth = aspectRatio ? Math.min(width, height * aspectRatio) : width;
  const imageHeight = aspectRatio ? imageWidth / aspectRatio : height;

  useEffect(() => {
    position.set(withSpring(index, SETTLE_SPRING));
    scale.set(1);
    x.set(0);
    y.set(0);
    setZoomed(false);
  }, [index, position, scale, x, y]);

  const keepInside = (offset: number, imageSide: number, frameSide: number, atScale: number) => {
    'worklet';
    const slack = Math.max(0, (imageSide * atScale - frameSide) / 2);
    return clamp(offset, -slack, slack);
  };

  const settle = (toScale: number, toX: number, toY: number) => {
    'worklet';
    scale.set(withSpring(toScale, SETTLE_SPRING));
    x.set(withSpring(keepInside(toX, imageWidth, width, toScale), SETTLE_SPRING));
    y.set(withSpring(keepInside(toY, imageHeight, height, toScale), SETTLE_SPRING));
    scheduleOnRN(setZoomed, toScale > 1);
  };

  const pan = Gesture.Pan()
    .maxPointers(1)
    .onChange(({ changeX, changeY }) => {
      'worklet';
      if (!isZoomed && count === 1) {
        y.set(y.get() + changeY);
        return;
      }
      if (!isZoomed) {
        position.set(clamp(position.get() - changeX / width, -0.15, count - 0.85));
        return;
      }
      x.set(keepInside(x.get() + changeX, imageWidth, width, scale.get()));
      y.set(keepInside(y.get() + changeY, imageHeight, height, scale.get()));
    })
    .onEnd(({ velocityX }) => {
      'worklet';
      if (isZoomed) return;
      if (Math.abs(y.get()) > DISMISS_DISTANCE) {
        y.set(withTiming(Math.sign(y.get()) * height, { duration: 200 }, () => scheduleOnRN(onDismiss)));
        return;
      }
      y.set(withSpring(0, SETTLE_SPRING));
      const travel = position.get() - index - (velocityX * FLICK_SECONDS) / width;
      const target = clamp(index + (Math.abs(travel) > 0.25 ? Math.sign(travel) : 0), 0, count - 1);
      position.set(withSpring(target, SETTLE_SPRING));
      if (target !== index) scheduleOnRN(onPage, target);
    });

  const pinch = Gesture.Pinch()
    .onChange(({ scaleChange, focalX, focalY }) => {
      'worklet';
      const next = clamp(scale.get() * scaleChange, 1, MAX_SCALE);
      // The point between the fingers stays where it is.
      const growth = next / scale.get();
      x.set(x.get() * growth + (focalX - width / 2) * (1 - growth));
      y.set(y.get() * growth + (focalY - height / 2) * (1 - growth));
      scale.set(next);
    })
    .onEnd(() => {
      'worklet';
      settle(scale.get() < 1.05 ? 1 : scale.get(), x.get(), y.get());
    });

  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(16)
    .onEnd((tap, isRecognized) => {
      'worklet';
      if (!isRecognized) return;
      const next = isZoomed ? 1 : TOGGLE_SCALE;
      settle(next, (tap.x - width / 2) * (1 - next), (tap.y - height / 2) * (1 - next));
    });

  return {
    gesture: Gesture.Simultaneous(pan, pinch, doubleTap),
    trackStyle: useAnimatedStyle(() => ({ transform: [{ translateX: -position.get() * width }] })),
    zoomStyle: useAnimatedStyle(() => ({
      transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
    })),
    isZoomed,
    toggleZoom: () => settle(isZoomed ? 1 : TOGGLE_SCALE, 0, 0),
  };
}
