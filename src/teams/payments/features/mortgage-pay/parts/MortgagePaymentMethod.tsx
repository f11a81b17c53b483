import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { CheckoutPartnerCardFlowManager } from '@app/shared/partner-cards/CheckoutPartnerCardFlowManager';
import { displayMethod } from '@app/shared/wallet/method-display';
import { getIsDefaultMethod, trackPaymentMethodSelected } from '@app/shared/wallet/payment-events';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { ZelkCashNotLoaded } from '@app/teams/platform/features/checkout-core/parts/ZelkCashNotLoaded';
import { useIsTierCard } from '@core/features/autopay/use-is-tier-card';
import { useMortgageFeePillCopy } from '@core/features/mortgage/use-mortgage-fees';
import { walletFeeScheduleSelector } from '@core/features/payment/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsZelkCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Caret, RowGroup } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { CardLimitSheet } from '../../../parts/CardLimitSheet';
import { PaymentMethodSelector } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { useIsMethodGone } from '../../payment-method/payment-account-id';
import { selectMortgageMethod, type useNoPresetLimitFlow, type ZelkCashChoice } from '../use-payment-method';
import TransactionFeeSheet from './TransactionFeeSheet';

export const MortgagePaymentMethodLoader = () => (
  <Box gap="between-sm">
    <Skeleton width={80} height={20} />
    <Card layout="dense">
      <Skeleton height={44} />
    </Card>
  </Box>
);

const ChosenMethod = ({ account, note }: { account: WalletAccount; note: string }) => (
  <Box flexDirection="row" alignItems="center" gap="between-md">
    <Thumbnail icon={displayMethod(account).icon} />
    <Box flex={1}>
      <Strong.Xxs>{displayMethod(account).title}</Strong.Xxs>
      <Secondary.Xs>{note}</Secondary.Xs>
    </Box>
    <Caret />
  </Box>
);

interface Props {
  method: WalletAccount | undefined;
  /** What the method pays, before its fee. */
  amount: number;
  zelkCash: ZelkCashChoice;
  /** What the payment or autopay under edit draws on. */
  savedAccountId?: string;
  isAutopay?: boolean;
  /** The payment is made today. */
  isToday?: boolean;
  isNextYear?: boolean;
}

export default function MortgagePaymentMethod(props: Props) {
  const { method, amount, zelkCash, savedAccountId, isAutopay = false, isToday = false, isNextYear = false } = props;
  const dispatch = useAppDispatch();
  const { loadingWallet } = useWallet();
  const walletFeeSchedule = useSelector(walletFeeScheduleSelector);
  const pill = useMortgageFeePillCopy(method, amount);
  const obstacleNote = useObstacleNote(method);
  const { isTierCard } = useIsTierCard(method);
  // Such as a co-borrower's account.
  const isSavedElsewhere = useIsMethodGone(savedAccountId);
  const [showFees, setShowFees] = useState(false);
  if (loadingWallet) return <MortgagePaymentMethodLoader />;

  function select(account: WalletAccount) {
    const isDefaultMethod = getIsDefaultMethod(account);
    trackPaymentMethodSelected(account, { flow: 'inn_housing', isAutopay, isDefaultMethod, walletFeeSchedule });
    dispatch(selectMortgageMethod(account));
  }
  // What is left today says nothing about a later day: the monthly limit starts anew, and the cash ends with the year.
  const cash = isToday ? `up to ${toCurrencyString(zelkCash.usable)}` : 'your Zelk Cash';
  const expiry = isNextYear ? '. What you have now expires on December 31' : '';
  const cashNote = `Put ${cash} toward ${isAutopay ? 'each' : 'this'} payment to earn points${expiry}`;
  // Without housing rewards, the Zelk Card earns here only through Zelk Cash.
  const earnsNothing = checkIsZelkCreditCard(method) && !isTierCard && !zelkCash.isOffered;
  const note = obstacleNote ?? (earnsNothing ? 'No fee' : pill);
  return (
    <>
      {isSavedElsewhere && (
        <NotificationBanner
          type="warning"
          description={`${isAutopay ? 'Autopay' : 'This payment'} is paid from an account that isn’t in your wallet. If you save your changes, the one below replaces it.`}
        />
      )}
      <RowGroup
        title="Pay with"
        action={<ButtonLink content="About fees" size="small" onPress={() => setShowFees(true)} />}
      >
        <PaymentMethodSelector
          constraint="mortgage"
          // The servicer is in the network, which the record of the home itself doesn't say.
          isInNetwork
          selectedPaymentMethod={method}
          onSelectPaymentMethod={select}
          onRenderPaymentSelector={(account) => <ChosenMethod account={account} note={note} />}
        />
        {zelkCash.notLoaded && <ZelkCashNotLoaded cash={zelkCash.notLoaded} />}
        {zelkCash.isOffered && (
          <SwitchRow title="Use Zelk Cash" note={cashNote} isOn={zelkCash.isOn} onChange={zelkCash.setOn} />
        )}
      </RowGroup>
      <CheckoutPartnerCardFlowManager selectedCard={method} constraint="mortgage" />
      <TransactionFeeSheet show={showFees} close={() => setShowFees(false)} />
    </>
  );
}

export const NoPresetLimitSheet = ({
  sheetRef,
  shouldRenderSheet,
  handleProceedFromSheet,
}: ReturnType<typeof useNoPresetLimitFlow>) =>
  shouldRenderSheet && (
    <CardLimitSheet ref={sheetRef} onAgree={handleProceedFromSheet} onGoBack={() => sheetRef.current?.close()} />
  );
