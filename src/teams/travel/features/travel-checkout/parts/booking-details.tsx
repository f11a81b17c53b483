import { CardBrandIcon } from '@app/shared/wallet/CardBrandIcon';
import { formatCardName } from '@core/features/wallet/method-names';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { ResultPage } from '@kit/screen/ResultPage';
import { ValueLine } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { TotalLine } from '@kit/screen/TotalLine';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { travelStrings } from '@travel/texts/travel';
import type { TravelerDetailsRecord } from '@travel/travelers/traveler-details';
import { View } from 'react-native';
import { useLeaveReceipt } from '../use-leave-receipt';
import { useReturnedRewards } from '../use-returned-rewards';

/** The end of a booking that was accepted at first and then not made. */
export function BookingFailedPage({ testID }: { testID: string }) {
  const leaveReceipt = useLeaveReceipt();
  useReturnedRewards(true);
  return (
    <ResultPage
      testID={testID}
      status="failed"
      title={travelStrings.BOOKING_FAILED}
      text={`${travelStrings.BOOKING_FAILED_MESSAGE} ${travelStrings.PAID_BACK}`}
      onDone={leaveReceipt}
    />
  );
}

interface CanceledPageProps {
  testID: string;
  text: string;
  onView: () => void;
}

/** The receipt of a booking that has been canceled since. */
export function BookingCanceledPage({ testID, text, onView }: CanceledPageProps) {
  const leaveReceipt = useLeaveReceipt();
  return (
    <ResultPage
      testID={testID}
      status="failed"
      title={travelStrings.BOOKING_CANCELLED}
      text={text}
      action={{ label: 'View booking', onPress: onView }}
      onDone={leaveReceipt}
    />
  );
}

interface UnbookableFlightProps {
  reason: string;
  onSearchAgain: () => void;
}

/** In place of a review. */
export const UnbookableFlight = ({ reason, onSearchAgain }: UnbookableFlightProps) => (
  <EmptyState
    icon="airplane-tilt-regular"
    title="This flight can’t be booked here"
    text={`${reason} Please choose another flight.`}
    action={{ label: 'Search again', onPress: onSearchAgain }}
  />
);

/** An amount in another currency would be charged as the same number of dollars. */
export const getForeignFareReason = (currency: string) =>
  `The airline charges in ${currency}, and we can only take US dollars.`;

interface BookingBannerProps {
  icon: IconToken;
  title: string;
  text?: string;
}

/** How a booking stands, on top of its page. */
export const BookingBanner = ({ icon, title, text }: BookingBannerProps) => (
  <Box
    role="status"
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-3xl"
    radius="radius-lg"
    bg="element/background/container"
  >
    <Icon token={icon} size="content-md" />
    <Box flex={1}>
      <Strong.Xs>{title}</Strong.Xs>
      {text && <Secondary.Sm>{text}</Secondary.Sm>}
    </Box>
  </Box>
);

/** One traveler of a booking. */
export const TravelerDetails = ({ details }: { details: TravelerDetailsRecord }) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <View>
      {Object.entries(details).map(([label, value]) => (
        <ValueLine key={label} label={label} value={value} mask />
      ))}
    </View>
  </Card>
);

interface PriceLine {
  label: string;
  value: string;
}

/** What a booking costs, line by line. Lines without a value are left out. */
export const PriceCard = ({ lines, total }: { lines: (PriceLine | false)[]; total: PriceLine }) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <View>
      {lines.map((line) => line && <ValueLine key={line.label} {...line} />)}
      <TotalLine {...total} />
    </View>
  </Card>
);

interface PaymentMethodProps {
  cardBrand?: string | null;
  cardLastFour?: string | null;
  isZelkCard?: boolean;
}

/** The card that paid. Nothing when points or credits paid for everything. */
export function PaymentMethodCard({ cardBrand, cardLastFour, isZelkCard = false }: PaymentMethodProps) {
  if (!cardBrand || !cardLastFour) return null;
  return (
    <Box flexDirection="row" alignItems="center" gap="between-md" pt="padding-md">
      <CardBrandIcon brand={(isZelkCard ? 'ZELK' : cardBrand) as never} />
      <Label.Sm style={{ flexShrink: 1 }}>
        {formatCardName(isZelkCard ? 'ZELK_CARD' : cardBrand, cardLastFour)}
      </Label.Sm>
    </Box>
  );
}
