import { getDateString } from '@core/features/member-day/rules';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { formatCents } from '@core/services/format/money';
import { Badge } from '@kit/controls/badges/Badge';
import { Secondary, Strong } from '@kit/screen/text';
import { Transaction } from './parts/Transaction';
import { describeClaimStatus } from './rules';
import { usePharmacySheets } from './sheets-context';

/** Draws a claimed purchase alike in the wallet and in its sheet. */
export function useReimbursedRowRenderer() {
  const { openPurchase } = usePharmacySheets();
  return (purchase: PharmacyTransaction) => {
    const { claimStatus, claimSubmittedTime, transactionTime } = purchase;
    const amount = formatCents(purchase.hsaFsaTransferableAmountCents);
    const day = getDateString(claimSubmittedTime ?? transactionTime);
    const { label, tone } = describeClaimStatus(claimStatus);
    return (
      <Transaction.ListItem
        key={purchase.id}
        icon="receipt-regular"
        onPress={() => openPurchase(purchase)}
        trailing={<Badge content={label} color={tone} size="small" />}
      >
        <Strong.Xs mask tabular>
          {amount}
        </Strong.Xs>
        <Secondary.Sm mask>{`Claimed ${day}`}</Secondary.Sm>
      </Transaction.ListItem>
    );
  };
}
