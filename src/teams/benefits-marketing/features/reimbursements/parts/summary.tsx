import type { PharmacyItem, PharmacyTransaction } from '@core/features/pharmacy/types';
import type { Cents } from '@core/services/format/money';
import { formatCents } from '@core/services/format/money';
import { ValueLine } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { getReimbursementTotals, type ReimbursementMethod } from '../rules';
import { REIMBURSEMENT_SUMMARY_COPY as COPY } from '../texts';
import { IneligibleItemsCard, IneligibleItemsList, ItemRow } from './items';

interface SummaryProps {
  transaction: PharmacyTransaction;
  method: ReimbursementMethod;
  /** Before any fee. */
  itemsTotalCents: Cents;
  instantFeeCents: Cents;
  ineligibleItems: readonly PharmacyItem[];
  onIneligibleClick: () => void;
  children?: ReactNode;
}

interface ContentProps extends SummaryProps {
  ineligibleVariant: 'card' | 'list';
  /** A sheet has room for the items as well. */
  density: 'inline' | 'sheet';
}

export function SummaryContent({
  transaction,
  method,
  itemsTotalCents,
  instantFeeCents,
  ineligibleItems,
  onIneligibleClick,
  ineligibleVariant,
  density,
  children,
}: ContentProps) {
  const { amountCents, feeCents, totalCents } = getReimbursementTotals(itemsTotalCents, method, instantFeeCents);
  return (
    <Box gap={density === 'inline' ? 'between-md' : 'between-2xl'}>
      {density === 'sheet' && transaction.transferableItems.map((item) => <ItemRow key={item.id} item={item} />)}
      <View>
        <ValueLine mask label={COPY.amountLabel} value={formatCents(amountCents)} />
        <ValueLine mask label={COPY.feeLabel} value={feeCents === 0 ? COPY.feeFree : formatCents(feeCents)} />
        <ValueLine isTotal mask label={COPY.totalLabel} value={formatCents(totalCents)} />
      </View>
      {ineligibleVariant === 'list' && <IneligibleItemsList items={ineligibleItems} />}
      {ineligibleVariant === 'card' && ineligibleItems.length > 0 && (
        <IneligibleItemsCard count={ineligibleItems.length} onPress={onIneligibleClick} />
      )}
      {children}
    </Box>
  );
}

export const ReimbursementSummary = (props: SummaryProps) => (
  <Card>
    <SummaryContent {...props} ineligibleVariant="card" density="inline" />
  </Card>
);
