import { isBlacklaneCancelStatus } from '@core/features/rides/rules';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { useTextScale } from '@kit/typography/text-scale';
import type { BlacklaneRideStatus } from '@travel/blacklane/types';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

export const RIDE_STEP_LABELS = [
  blacklaneStrings.RIDE_STEP_CONFIRMED,
  blacklaneStrings.RIDE_STEP_ON_ITS_WAY,
  blacklaneStrings.RIDE_STEP_DRIVER_ARRIVED,
  blacklaneStrings.RIDE_STEP_IN_PROGRESS,
  blacklaneStrings.RIDE_STEP_COMPLETED,
] as const;

const STEPS = new Map<string, number>([
  ['before', 1],
  ['pickup', 2],
  ['wait_time', 2],
  ['during', 3],
  ['route_changed', 3],
  ['kilometers_exceeded', 3],
  ['hours_exceeded', 3],
  ['finished', 4],
]);
const RIDES_THAT_DONT_HAPPEN = ['no_show', 'driver_no_show', 'rejected'];

export type RideStep = { visible: false } | { visible: true; activeIndex: number };

/** How far a ride is. A status that the app doesn't know yet counts as the first step. */
export function getRideStepIndex(status: BlacklaneRideStatus): RideStep {
  if (isBlacklaneCancelStatus(status) || RIDES_THAT_DONT_HAPPEN.includes(status)) return { visible: false };
  return { visible: true, activeIndex: STEPS.get(status) ?? 0 };
}

/** Five labels side by side need this width at the usual text size. */
const LEAST_WIDTH = 360;

export function RideStepper({ activeIndex }: { activeIndex: number }) {
  const hasRoom = useWindowDimensions().width / useTextScale() >= LEAST_WIDTH;
  return (
    <View
      accessible
      role="progressbar"
      aria-label="Ride progress"
      aria-valuemin={1}
      aria-valuemax={RIDE_STEP_LABELS.length}
      aria-valuenow={activeIndex + 1}
      aria-valuetext={RIDE_STEP_LABELS[activeIndex]}
      style={styles.stepper}
    >
      <View style={styles.steps}>
        {RIDE_STEP_LABELS.map((label, index) => {
          const isReached = index <= activeIndex;
          return (
            <View key={label} style={styles.step}>
              <Box
                radius="radius-3xs"
                bg={
                  isReached ? 'element/foreground/content/on-surface' : 'element/foreground/contour/outline-alternate'
                }
                style={styles.bar}
              />
              {hasRoom && <Label.Xs color={isReached ? undefined : SECONDARY_COLOR}>{label}</Label.Xs>}
            </View>
          );
        })}
      </View>
      {!hasRoom && <Label.Xs>{RIDE_STEP_LABELS[activeIndex]}</Label.Xs>}
    </View>
  );
}

const styles = StyleSheet.create({
  stepper: { gap: 6 },
  steps: { flexDirection: 'row', gap: 4 },
  step: { flex: 1, gap: 6 },
  bar: { height: 4 },
});
