import { displayMethod } from '@app/shared/wallet/method-display';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { Secondary } from '@kit/screen/text';
import { PayoffNote } from '../../housing-checkout/parts/PayoffNote';
import { TermsLink } from '../../housing-checkout/parts/terms-links';
import { ZelkCardlessTermsNCondition } from '../../payment-summary/parts/ZelkCardlessTermsNCondition';

interface Props {
  /** The label of the button that commits to them. */
  buttonContent: string;
  method?: WalletAccount;
  isMonthly?: boolean;
}

/** The small print. It names the account that is charged, and no other. */
export function BillPayTerms({ buttonContent, method, isMonthly }: Props) {
  if (!method) return null;
  if (checkIsBankAccount(method)) return <ZelkCardlessTermsNCondition buttonContent={buttonContent} account={method} />;
  const charge = isMonthly ? 'each month until you turn off autopay' : 'for the total above';
  return (
    <>
      <PayoffNote method={method} />
      <Secondary.Xs>
        {`By pressing "${buttonContent}", you agree to the `}
        <TermsLink />
        {` and authorize Zelk to charge your ${displayMethod(method).title} ${charge}.`}
      </Secondary.Xs>
    </>
  );
}
