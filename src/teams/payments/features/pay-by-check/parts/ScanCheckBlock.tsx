import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useAppDispatch, useShallowEqualSelector } from '@core/features/store/hooks';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { type Cents, convertCentsToDollar } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';
import { amountError } from '../../payment-amount/rules';
import { startCheckScan } from '../requests';
import { AmountWarningSheet } from './AmountWarningSheet';
import { ContinueButton } from './check-pieces';

const FAILED_SESSION = { status: 400, sessionToken: '' };

interface Props {
  amountCents: Cents;
  onEnterAmount: () => void;
  onAmountError: (message: string) => void;
}

/** Starts the scan of a check for an amount that the property accepts. */
export function ScanCheckBlock({ amountCents, onEnterAmount, onAmountError }: Props) {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { ref: sheetRef, open, close } = useZelkSheet();
  const [isStarting, setStarting] = useState(false);
  const limits = useShallowEqualSelector(({ payRent }) => ({
    minimumAmount: payRent.minimumAmount,
    balanceDue: payRent.balanceDue,
    underPaymentAllowed: payRent.underPaymentAllowed,
    overPaymentAllowed: payRent.overPaymentAllowed,
  }));

  async function start() {
    const amount = convertCentsToDollar(amountCents);
    trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code: 'check-scan-started', metadata: { amount } });
    if (!amountCents) return open();
    const error = amountError(amount, limits);
    if (error) return onAmountError(error);

    setStarting(true);
    const result = await dispatch(startCheckScan(amountCents));
    setStarting(false);
    const isStarted = startCheckScan.fulfilled.match(result);
    const reason = !isStarted && result.payload?.status === 422 && getErrorMessage(result.payload);
    if (reason) return onAmountError(reason);
    const { sessionToken } = isStarted ? result.payload : FAILED_SESSION;
    navigateTo('ScanCheck', { sessionToken, amountCents });
  }

  return (
    <>
      <ContinueButton content="Scan check" isLoading={isStarting} onPress={() => void start()} />
      <AmountWarningSheet
        sheetRef={sheetRef}
        onClose={close}
        onEnterAmount={() => {
          close();
          onEnterAmount();
        }}
      />
    </>
  );
}
