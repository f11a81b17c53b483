import { getDateString } from '@core/features/member-day/rules';
import { ClickEventName, ComponentName, pharmacyLog } from '@core/features/pharmacy/events';
import type { PharmacyTransaction } from '@core/features/pharmacy/types';
import { formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary, Strong } from '@kit/screen/text';
import { Transaction } from './parts/Transaction';
import { splitLocation } from './rules';
import { usePharmacySheets } from './sheets-context';
import { useClaimRefusal, useIsClaimingOn } from './use-pharmacy-state';

const BUTTON = 'Reimburse';

/** Draws an eligible purchase alike in the wallet and in its sheet. */
export function useEligibleTransactionRowRenderer() {
  const { openPurchase, reimburse } = usePharmacySheets();
  const canReimburse = useIsClaimingOn();
  const getRefusal = useClaimRefusal();

  return (purchase: PharmacyTransaction) => {
    const { store } = splitLocation(purchase.location);
    const amount = formatCents(purchase.hsaFsaTransferableAmountCents);
    const day = getDateString(purchase.transactionTime);

    function press() {
      pharmacyLog(ComponentName.EligibleTransactionsList).click(ClickEventName.ReimburseButtonPressed);
      reimburse(purchase);
    }
    function renderEnd() {
      if (purchase.isPending) return <Secondary.Sm>Pending</Secondary.Sm>;
      if (getRefusal(purchase)) return <Secondary.Sm>Can’t be claimed</Secondary.Sm>;
      return (
        canReimburse && (
          <Button content={BUTTON} size="small" accessibilityLabel={`${BUTTON} ${amount}`} onPress={press} />
        )
      );
    }
    return (
      <Transaction.ListItem key={purchase.id} onPress={() => openPurchase(purchase)} trailing={renderEnd()}>
        <Strong.Xs mask tabular>
          {amount}
        </Strong.Xs>
        <Secondary.Sm mask>{`${store} · ${day}`}</Secondary.Sm>
      </Transaction.ListItem>
    );
  };
}
