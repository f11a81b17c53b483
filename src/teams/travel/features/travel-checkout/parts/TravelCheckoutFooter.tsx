import { SplitRow } from '@kit/layout/SplitRow';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { Secondary, Strong } from '@kit/screen/text';
import { formatPoints } from '@travel/amounts';

interface Props {
  totalCostText: string;
  buttonProps: { label: string; disabled?: boolean; loading?: boolean; onPress: () => void };
  /** What the booking earns on top of the card's points. */
  pointsEarned?: number;
  showPointsEarned?: boolean;
  /** Why the last attempt failed. */
  error?: string;
}

/** The total of a travel checkout and the button that commits to it, for a page's `footer`. */
export const TravelCheckoutFooter = ({
  totalCostText,
  buttonProps,
  pointsEarned = 0,
  showPointsEarned,
  error,
}: Props) => (
  <>
    <SplitRow isOneStop end={<Strong.Sm tabular>{totalCostText}</Strong.Sm>}>
      <Strong.Xs>Total</Strong.Xs>
      {showPointsEarned && <Secondary.Xs>Earn an extra {formatPoints(pointsEarned)}</Secondary.Xs>}
    </SplitRow>
    <ConfirmButton
      content={buttonProps.label}
      offReason={buttonProps.disabled && buttonProps.label}
      isLoading={buttonProps.loading}
      error={error}
      onPress={buttonProps.onPress}
    />
  </>
);
