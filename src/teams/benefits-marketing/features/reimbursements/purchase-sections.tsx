import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import type { IconToken } from '@kit/icons/icon-token';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { ReactElement } from 'react';
import { HeaderColumn, HeaderRow } from './parts/list-pieces';
import { NoPurchases } from './parts/NoPurchases';
import { Transaction } from './parts/Transaction';
import { usePharmacySheets } from './sheets-context';
import { useEligibleTransactionRowRenderer } from './use-eligible-row';
import { useEligibleTotal, usePharmacyState } from './use-pharmacy-state';
import { useReimbursedRowRenderer } from './use-reimbursed-row';

/** How many purchases a section shows; its sheet has them all. */
const SHOWN = 3;

interface SectionProps {
  title: string;
  subtitle?: string;
  items: readonly PharmacyTransaction[];
  renderRow: (purchase: PharmacyTransaction) => ReactElement;
  onSeeAll: () => void;
  errorTitle: string;
  empty: { icon: IconToken; title: string; text: string };
}

function PurchaseSection({ title, subtitle, items, renderRow, onSeeAll, errorTitle, empty }: SectionProps) {
  if (items.length === 0) {
    return (
      <Box gap="between-sm">
        <Heading.Sm>{title}</Heading.Sm>
        <NoPurchases errorTitle={errorTitle}>
          <EmptyState {...empty} />
        </NoPurchases>
      </Box>
    );
  }
  return (
    <Transaction.Card
      header={
        <HeaderRow>
          <HeaderColumn>
            <Heading.Sm>{title}</Heading.Sm>
            {subtitle && <Secondary.Sm mask>{subtitle}</Secondary.Sm>}
          </HeaderColumn>
          <ButtonLink content="View all" accessibilityLabel={`View all: ${title}`} onPress={onSeeAll} />
        </HeaderRow>
      }
    >
      {items.slice(0, SHOWN).map(renderRow)}
    </Transaction.Card>
  );
}

/** Purchases that can still be reimbursed from the member's HSA or FSA. */
export function EligibleTransactionsList() {
  const { eligibleTransactions } = usePharmacyState();
  const { openSheet } = usePharmacySheets();
  return (
    <PurchaseSection
      title="Eligible purchases"
      subtitle={useEligibleTotal()}
      items={eligibleTransactions}
      renderRow={useEligibleTransactionRowRenderer()}
      onSeeAll={() => openSheet('eligibleTransactions')}
      errorTitle="We couldn’t load your purchases"
      empty={{
        icon: 'pill-bottle-regular',
        title: 'No eligible purchases right now',
        text: 'Pay at Walgreens with a card in your wallet, and eligible items will show up here.',
      }}
    />
  );
}

/** Purchases that have a claim. */
export function ReimbursementHistoryList() {
  const { reimbursedTransactions } = usePharmacyState();
  const { openSheet } = usePharmacySheets();
  return (
    <PurchaseSection
      title="Reimbursement history"
      items={reimbursedTransactions}
      renderRow={useReimbursedRowRenderer()}
      onSeeAll={() => openSheet('reimbursementHistory')}
      errorTitle="We couldn’t load your claims"
      empty={{
        icon: 'receipt-regular',
        title: 'No claims yet',
        text: 'After you submit a purchase for reimbursement, you can follow it here.',
      }}
    />
  );
}
