import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { getDateString } from '@core/features/member-day/rules';
import { displayStatusOf, getPaymentInfo } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';
import { BnplPaymentLogo } from './BnplPaymentLogo';
import { PaymentStatusBadge, PaymentStatusMessage } from './status';

/** The member's latest payment; a skeleton without one. */
export function RecentPaymentCard({ payment }: { payment?: PaymentHistoryItem }) {
  const { navigateTo } = useZelkNavigation();
  const words = useTextColumn();
  if (!payment) {
    return (
      <LoadingState>
        <Skeleton height={106} borderRadius={16} />
      </LoadingState>
    );
  }
  return (
    <PressTarget role="button" onPress={() => navigateTo('PaymentInformation', { paymentId: payment.id })}>
      <Card layout="dense">
        <Box flexDirection="row" alignItems="center" gap="between-sm">
          <Box
            flex={1}
            flexDirection="row"
            flexWrap="wrap"
            alignItems="center"
            justifyContent="flex-end"
            gap="between-md"
          >
            <Box style={words}>
              <Secondary.Xs>Latest payment</Secondary.Xs>
              <Strong.Lg tabular maxFontSizeMultiplier={2}>
                {formatOptionalCents(payment.amountCents)}
              </Strong.Lg>
              <Secondary.Xs>
                {[getPaymentInfo(payment), payment.time && getDateString(payment.time)].filter(Boolean).join(' · ')}
              </Secondary.Xs>
            </Box>
            <Box alignItems="flex-end" gap="between-sm">
              <PaymentStatusBadge status={displayStatusOf(payment)} />
              <BnplPaymentLogo payment={payment} />
            </Box>
          </Box>
          <Caret />
        </Box>
        <PaymentStatusMessage payment={payment} />
      </Card>
    </PressTarget>
  );
}
