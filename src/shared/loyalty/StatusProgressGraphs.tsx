import CircularProgress from '@app/shared/offers/CircularProgress';
import { type Goal, getNextTier } from '@core/features/loyalty/next-tier';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { formatPoints, formatWholeDollars } from '@core/services/format/amounts';
import { ProgressRing } from '@kit/charts/Ring';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

/** "plx" is the smaller form for the home feed's widget. */
export type GraphType = 'default' | 'plx';

/** Two rings and the word between them must fit a card on a 320-point screen. */
const RING_SIZES: Record<GraphType, number> = { default: 108, plx: 96 };
const RING_SWEEP = 270;
/** In characters. "1,000,000" is wider than the ring in the usual size. */
const LONG_AMOUNT = 9;

/** Points and card spend toward the next tier, side by side. At the highest tier, one full ring. */
export function StatusProgressCirularGraphs({
  type = 'default',
  style,
}: {
  type?: GraphType;
  style?: StyleProp<ViewStyle>;
}) {
  const { loyaltyUser } = useLoyaltyUser();
  if (!loyaltyUser) return <DisabledStatusProgressGraph type={type} />;

  // Card spend or an invitation may have led there with fewer points than the tier takes, so no target is named.
  const reached = { current: loyaltyUser.tierPoints, target: 0, remaining: 0, progress: 1 };
  const { points, spend } = getNextTier(loyaltyUser) ?? { points: reached, spend: undefined };
  return (
    <View style={[styles.graphs, style]}>
      {points && <GoalRing label="Points earned" goal={points} format={formatPoints} type={type} />}
      {points && spend && <Secondary.Xs style={styles.or}>or</Secondary.Xs>}
      {spend && <GoalRing label="Card spend" goal={spend} format={formatWholeDollars} type={type} />}
    </View>
  );
}

interface GoalRingProps {
  label: string;
  goal: Goal;
  format: (amount: number) => string;
  type: GraphType;
}

function GoalRing({ label, goal, format, type }: GoalRingProps) {
  const Ring = type === 'plx' ? CircularProgress : ProgressRing;
  const current = format(goal.current);
  const target = goal.target > 0 ? format(goal.target) : undefined;
  const Amount = current.length < LONG_AMOUNT ? Strong.Sm : Strong.Xxs;
  return (
    <Box alignItems="center">
      <Ring progress={goal.progress} size={RING_SIZES[type]} sweep={RING_SWEEP}>
        <Amount tabular maxFontSizeMultiplier={1.1}>
          {current}
        </Amount>
        {target && (
          <Label.Xs color={SECONDARY_COLOR} maxFontSizeMultiplier={1.2}>
            of {target}
          </Label.Xs>
        )}
      </Ring>
      <Label.Sm maxFontSizeMultiplier={1.3} style={styles.label}>
        {label}
      </Label.Sm>
    </Box>
  );
}

/** The shape of the graphs while the member's record loads. */
export function DisabledStatusProgressGraph({
  type = 'default',
  bottomCta,
}: {
  type?: GraphType;
  bottomCta?: ReactNode;
}) {
  const size = RING_SIZES[type];
  return (
    <>
      <View accessible role="progressbar" aria-label="Loading your status" style={styles.graphs}>
        <Skeleton width={size} height={size} borderRadius={size / 2} />
        <Skeleton width={size} height={size} borderRadius={size / 2} />
      </View>
      {bottomCta}
    </>
  );
}

const styles = StyleSheet.create({
  graphs: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly' },
  or: { paddingBottom: 12 },
  /** Sits in the ring's opening. */
  label: { marginTop: -6 },
});
