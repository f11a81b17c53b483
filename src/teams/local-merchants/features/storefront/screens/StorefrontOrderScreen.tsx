import { HelpRow } from '@app/shared/links/HelpRow';
import type { StorefrontOrderRecord } from '@core/features/storefront/types';
import { isNotFound } from '@core/services/errors/error-checks';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Image } from '@kit/images/Image';
import { ReachByKeys } from '@kit/layout/ReachByKeys';
import { LoadingRows } from '@kit/screen/loading';
import { PageFrame, usePageEndPadding } from '@kit/screen/Page';
import { pageColumn } from '@kit/screen/page-layout';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { liveRegion } from '@kit/toasts/live-region';
import { LAYOUT } from '@kit/tokens/sizes';
import { Announcement } from '@kit/typography/Announcement';
import { Heading } from '@kit/typography/families';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useStorefrontOrderStatusBagImage } from '../content';
import { CheckoutAddressInfo, CheckoutInfoBar, CheckoutItemList, CheckoutLabel } from '../parts/checkout';
import { DeliveryMap } from '../parts/map';
import { StorefrontOrderProgressBar, stepOf } from '../parts/order-progress';
import { PageGone } from '../parts/page-states';
import { CartTotals } from '../parts/totals';
import { useOrderStatusByIdPolling } from '../polling';
import {
  getCostTextForOrderListItem,
  getDropOffOptionString,
  getPaymentDetailsForOrder,
  isActiveOrderStatus,
  toCostLines,
} from '../rules';
import { getOrderStatusTexts } from '../texts';

const GROCERY = { context: 'grocery' } as const;
const MAP_HEIGHT = 400;

function describeTime({ status, deliveryEtaStart, ...order }: StorefrontOrderRecord): string | undefined {
  if (status === 'CANCELED') {
    const cost = getCostTextForOrderListItem({ status, ...order });
    return cost && `${cost} went back to you.`;
  }
  if (stepOf(status) < 0 || (!deliveryEtaStart && status === 'DELIVERED')) return undefined;
  if (!deliveryEtaStart) return 'We’ll show the arrival time as soon as we know it.';
  const arrival = new Date(deliveryEtaStart);
  // Only an estimate is known: the driver may have come earlier or later that day.
  return status === 'DELIVERED'
    ? formatDate(arrival, 'MMMM D, YYYY')
    : `Arriving around ${formatDate(arrival, 'h:mm A')}`;
}

function Receipt({ order }: { order: StorefrontOrderRecord }) {
  const { costInfo, paymentInfo, status } = order;
  const { tip, total } = costInfo;
  const { cashCharged, creditSpent, pointsSpent, zelkCashDollarsUsed } = getPaymentDetailsForOrder(order);
  const isItemized = cashCharged + creditSpent + pointsSpent + zelkCashDollarsUsed > 0;
  if (!paymentInfo && Object.keys(costInfo).length === 0) return null;
  return (
    <Box gap="between-md">
      <CheckoutLabel label="Receipt" />
      <CartTotals
        {...toCostLines(costInfo)}
        tip={tip}
        // An order whose payment isn't itemized still has its total.
        cash={isItemized ? cashCharged : total}
        credit={creditSpent}
        points={pointsSpent}
        zelkCash={zelkCashDollarsUsed}
        isReceipt
        totalLabel={status === 'CANCELED' ? 'Refunded' : 'You paid'}
      />
      {paymentInfo?.cardName && (
        <Secondary.Sm>{`${status === 'CANCELED' ? 'Returned' : 'Charged'} to ${paymentInfo.cardName}`}</Secondary.Sm>
      )}
    </Box>
  );
}

function Picture({ order }: { order: StorefrontOrderRecord }) {
  const width = Math.min(useWindowDimensions().width, LAYOUT.maxWidth.compact);
  const { bagImage, isLoading } = useStorefrontOrderStatusBagImage();
  const { status, home, store, driver } = order;
  if (home && isActiveOrderStatus(status)) {
    return (
      <View style={styles.picture}>
        <DeliveryMap home={home} store={store} driver={driver} height={MAP_HEIGHT} label="Your delivery on the map" />
      </View>
    );
  }
  if (!bagImage && !isLoading) return null;
  return <Image source={bagImage?.responsiveImage?.src} width={width} height={200} style={styles.picture} />;
}

interface OrderProps {
  order: StorefrontOrderRecord;
  /** The order's status may be out of date. */
  hasLostTouch: boolean;
  onRetry: () => void;
}

function Order({ order, hasLostTouch, onRetry }: OrderProps) {
  const paddingBottom = usePageEndPadding();
  const { status, contact, deliveryAddress, items } = order;
  const dropOff = order.dropOffOption && getDropOffOptionString(order.dropOffOption);
  const time = describeTime(order);
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.column}>
      <ReachByKeys />
      <Picture order={order} />
      <Box bg="element/background/section" style={[styles.panel, { paddingBottom }]}>
        <Box gap="between-lg">
          <View {...liveRegion} style={styles.lines}>
            <Announcement>{getOrderStatusTexts(status).title}</Announcement>
            <Heading.Md>{getOrderStatusTexts(status).title}</Heading.Md>
            {time && <Secondary.Md>{time}</Secondary.Md>}
          </View>
          <StorefrontOrderProgressBar currentStatus={status} />
          {hasLostTouch && (
            <Box bg="validation/background/warning-container" radius="radius-md" p="padding-xl" gap="between-sm">
              <Secondary.Sm>We can’t get updates right now.</Secondary.Sm>
              <RetryButton color="secondary" size="small" onRetry={onRetry} />
            </Box>
          )}
        </Box>
        <View style={styles.lines}>
          {deliveryAddress && <CheckoutAddressInfo overrideAddress={deliveryAddress} editable={false} />}
          {contact && (
            <CheckoutInfoBar
              icon="user-fill"
              label="Contact"
              value={`${contact.name} · ${formatPhoneNumberIntl(contact.phoneNumber)}`}
              isEditable={false}
            />
          )}
          {dropOff && <CheckoutInfoBar icon="door-fill" label="Drop-off" value={dropOff} isEditable={false} />}
        </View>
        {items && (
          <Box gap="between-lg">
            <CheckoutLabel label="Items" showPoweredBy />
            <CheckoutItemList items={items} />
          </Box>
        )}
        <Receipt order={order} />
        <HelpRow subject="order" />
      </Box>
    </ScrollView>
  );
}

/** Follows one order to the door, and is its receipt afterward. */
export default function StorefrontOrderScreen({ route }: ScreenProps<'StorefrontOrder'>) {
  const goBack = useNavigationGoBack();
  const polling = useOrderStatusByIdPolling(route.params);
  const { order, error, pollingState, maxErrorRetries } = polling;
  function getContent() {
    if (order) {
      return (
        <Order
          order={order}
          hasLostTouch={pollingState.errorCount >= maxErrorRetries}
          onRetry={polling.restartPolling}
        />
      );
    }
    // A malformed link has an empty id.
    if (!route.params.orderId || isNotFound(error)) return <PageGone title="We couldn’t find this order" />;
    return (
      <Box px="padding-4xl">
        {error ? (
          <ErrorState title="We couldn’t load your order" onRetry={polling.refetch} error={polling.error} />
        ) : (
          <LoadingRows />
        )}
      </Box>
    );
  }
  return (
    <ThemeProvider colorOptions={GROCERY}>
      <PageFrame title="Your order" onLeave={goBack}>
        {getContent()}
      </PageFrame>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  column: { ...pageColumn, paddingHorizontal: 0 },
  /** Reaches under the panel's round corners. */
  picture: { marginBottom: -15 },
  panel: {
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    paddingHorizontal: 20,
    paddingTop: 24,
    gap: 32,
  },
  lines: { gap: 4 },
});
