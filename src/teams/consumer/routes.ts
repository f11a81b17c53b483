import type { RouteEntry } from '@core/services/navigation/route-entry';
import { authorizedUserScreens } from './features/authorized-users/routes';
import { balanceTransferScreens } from './features/balance-transfer/routes';
import { cardActivationScreens } from './features/card-activation/routes';
import { cardAlertScreens } from './features/card-alerts/routes';
import { cardApplicationScreens } from './features/card-application/routes';
import { cardAutopayScreens } from './features/card-autopay/routes';
import { cardBenefitScreens } from './features/card-benefits/routes';
import { sharedScreens } from './features/card-entry/routes';
import { cardNumberScreens } from './features/card-number/routes';
import { cardPageScreens } from './features/card-page/routes';
import { cardPaymentScreens } from './features/card-payment/routes';
import { cardReplacementScreens } from './features/card-replacement/routes';
import { cardSelectorScreens } from './features/card-selector/routes';
import { cardSetupScreens } from './features/card-setup/routes';
import { statementCreditScreens } from './features/card-statement-credit/routes';
import { cardStatementScreens } from './features/card-statements/routes';
import { cardTransactionScreens } from './features/card-transactions/routes';
import { gettingStartedScreens } from './features/getting-started/routes';
import { merchantLinkingScreens } from './features/merchant-linking/routes';
import { studentLoansScreens } from './features/student-loans/routes';
import { walletScreens } from './features/wallet/routes';

/** Screens that need a signed-in member; one line a feature. */
export const signedInScreens: RouteEntry[] = [
  ...walletScreens,
  ...merchantLinkingScreens,
  ...sharedScreens,
  ...cardPageScreens,
  ...cardActivationScreens,
  ...cardAlertScreens,
  ...cardBenefitScreens,
  ...cardSelectorScreens,
  ...cardApplicationScreens,
  ...authorizedUserScreens,
  ...cardNumberScreens,
  ...cardPaymentScreens,
  ...cardAutopayScreens,
  ...cardStatementScreens,
  ...balanceTransferScreens,
  ...cardReplacementScreens,
  ...cardSetupScreens,
  ...statementCreditScreens,
  ...cardTransactionScreens,
  ...gettingStartedScreens,
  ...studentLoansScreens,
];

/** Screens that are open to everybody. */
export const openScreens: RouteEntry[] = [];
