import { getDateString } from '@core/features/member-day/rules';
import { canOrderAgain, isEligibleTransaction } from '@core/features/pharmacy/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { formatCents } from '@core/services/format/money';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';
import { describeClaimStatus, splitLocation } from '../../reimbursements/rules';
import { usePharmacySheets } from '../../reimbursements/sheets-context';
import { useClaimRefusal, useIsClaimingOn } from '../../reimbursements/use-pharmacy-state';
import { PharmacyTrackingEvents } from '../events';

/** One purchase: what a health account pays of it, and what can be done next. */
export function AutomaticSavingsCard({ purchase }: { purchase: PharmacyTransaction }) {
  const column = useTextColumn();
  const { openPurchase, reimburse, orderAgain } = usePharmacySheets();
  const { claimStatus, hsaFsaTransferableAmountCents: eligibleCents, isPending } = purchase;
  const { store, address } = splitLocation(purchase.location);
  const isClaimed = Boolean(claimStatus);
  const refusal = useClaimRefusal()(purchase);
  const canReimburse = useIsClaimingOn() && isEligibleTransaction(purchase) && !isPending && !refusal;
  const status = describeClaimStatus(claimStatus);
  const day = getDateString(purchase.transactionTime);
  const total = formatCents(purchase.transactionAmountCents);

  function open() {
    const { POST_TRANSACTION_CTA, PHARMACY_TRANSACTION_CTA } = PharmacyTrackingEvents;
    void trackEvent(isClaimed ? POST_TRANSACTION_CTA : PHARMACY_TRANSACTION_CTA);
    if (canReimburse) reimburse(purchase);
    else openPurchase(purchase);
  }

  function reorder() {
    const { POST_REORDER_CTA, PHARMACY_REORDER_CTA } = PharmacyTrackingEvents;
    void trackEvent(isClaimed ? POST_REORDER_CTA : PHARMACY_REORDER_CTA);
    orderAgain(purchase);
  }

  return (
    <Card shadowMode="xSmallBottom">
      <Box gap="between-lg">
        <Row accessible style={styles.head}>
          <Thumbnail icon="pill-bottle-regular" />
          <Box style={column}>
            <Strong.Xs mask>{store}</Strong.Xs>
            <Secondary.Sm mask>{[day, address].filter(Boolean).join(' · ')}</Secondary.Sm>
          </Box>
          <Strong.Xs mask tabular style={styles.total}>
            {total}
          </Strong.Xs>
        </Row>
        <Row justifyContent="space-between" style={styles.row}>
          <Box flexShrink={1}>
            <Secondary.Sm mask>
              {eligibleCents > 0 ? `${formatCents(eligibleCents)} HSA/FSA-eligible` : 'No eligible items'}
            </Secondary.Sm>
          </Box>
          {isClaimed && <Badge content={status.label} color={status.tone} size="small" />}
          {isPending && !isClaimed && <Badge content="Pending" color="secondary" size="small" />}
        </Row>
        <Row style={styles.actions}>
          <Button
            content={canReimburse ? 'Reimburse' : 'Details'}
            color={canReimburse ? 'primary' : 'secondary'}
            size="small"
            accessibilityLabel={canReimburse ? `Reimburse ${formatCents(eligibleCents)}` : `Details from ${day}`}
            onPress={open}
          />
          {canOrderAgain(purchase) && (
            <Button
              content="Order again"
              color={canReimburse ? 'secondary' : 'primary'}
              size="small"
              accessibilityLabel={`Order again from ${day}`}
              onPress={reorder}
            />
          )}
        </Row>
      </Box>
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { flexWrap: 'wrap', gap: 12 },
  total: { marginLeft: 'auto' },
  row: { flexWrap: 'wrap', gap: 12 },
  actions: { flexWrap: 'wrap', gap: 8 },
});
