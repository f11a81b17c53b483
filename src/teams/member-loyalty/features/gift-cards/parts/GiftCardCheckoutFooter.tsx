import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { SwipableButton } from '@kit/controls/buttons/SwipableButton';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import ActivityIndicator from '@kit/motion/ActivityIndicator';
import { ErrorText } from '@kit/screen/ErrorText';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { liveRegion } from '@kit/toasts/live-region';
import { Announcement } from '@kit/typography/Announcement';
import { StyleSheet, View } from 'react-native';

interface CreditToggleProps {
  credit: number;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/** Lets the member apply gift card credit before points. */
export const CreditToggle = ({ credit, isOn, onChange }: CreditToggleProps) => (
  <SwitchRow
    icon="gift-cards-regular"
    title="Use gift card credit"
    note={`${toCurrencyString(credit)} available`}
    isOn={isOn}
    onChange={onChange}
  />
);

interface Props {
  /** Undefined while the price loads. */
  cost?: string;
  /** Nothing of this brand can be bought. */
  isSoldOut?: boolean;
  /** Why this card can't be bought now. */
  blockedBy?: string;
  error?: string;
  isLoading: boolean;
  /** Resolves to whether the bought card takes the page's place. */
  onRedeem: () => Promise<boolean>;
}

export function GiftCardCheckoutFooter({ isSoldOut, cost, blockedBy, error, isLoading, onRedeem }: Props) {
  if (isSoldOut) return <Button content="Sold out" size="large" behavior="fill" offReason="Sold out" />;
  return (
    <Box gap="between-sm">
      <View accessible={Boolean(cost)} style={styles.cost}>
        <Secondary.Md>You pay</Secondary.Md>
        <View {...liveRegion} style={styles.amount}>
          <Announcement>{cost && `You pay ${cost}`}</Announcement>
          {isLoading && <ActivityIndicator size="small" />}
          {cost && <Strong.Sm tabular>{cost}</Strong.Sm>}
          {!cost && !blockedBy && <Skeleton width={96} height={20} />}
        </View>
      </View>
      <ErrorText isTriedAgain={isLoading}>{error}</ErrorText>
      {blockedBy ? (
        <Button content={blockedBy} size="large" behavior="fill" offReason={blockedBy} />
      ) : (
        <SwipableButton
          label="Swipe to buy"
          testID="swipe-thumb"
          onSwipe={(complete) => void (cost ? onRedeem() : Promise.resolve(false)).then(complete)}
        />
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  cost: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 32,
    columnGap: 12,
  },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 8, flexShrink: 1 },
});
