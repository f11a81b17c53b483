import { useTask } from '@app/shared/tasks/use-task';
import { trackPaymentEvent } from '@app/shared/wallet/payment-events';
import { useAppDispatch } from '@core/features/store/hooks';
import { ZelkEventType } from '@core/services/analytics/product-analytics';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { type Cents, convertCentsToDollar } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { amountError } from '../../payment-amount/rules';
import { useAmountLimits } from '../../payment-amount/use-amount-limits';
import { startCheckScan } from '../requests';
import { AmountWarningSheet } from './AmountWarningSheet';
import { ContinueButton } from './check-pieces';

interface Props {
  amountCents: Cents;
  onEnterAmount: () => void;
  onAmountError: (message: string) => void;
}

/** Starts the scan of a check for an amount that the property accepts. */
export function ScanCheckBlock({ amountCents, onEnterAmount, onAmountError }: Props) {
  const dispatch = useAppDispatch();
  const { moveOnTo } = useZelkNavigation();
  const { ref: sheetRef, open, close } = useZelkSheet();
  const { isRunning: isStarting, run } = useTask();
  const limits = useAmountLimits();

  async function openSession(): Promise<{ sessionToken: string; reason?: string }> {
    try {
      return await dispatch(startCheckScan(amountCents)).unwrap();
    } catch (failure) {
      return { sessionToken: '', reason: getErrorMessage(failure) };
    }
  }

  async function start() {
    const amount = convertCentsToDollar(amountCents);
    trackPaymentEvent(ZelkEventType.OBJECT_CLICK, { code: 'check-scan-started', metadata: { amount } });
    if (!amountCents) return open();
    const error = amountError(amount, limits);
    if (error) return onAmountError(error);

    const { sessionToken, reason } = await openSession();
    if (reason) return onAmountError(reason);
    moveOnTo('ScanCheck', { sessionToken, amountCents });
  }

  return (
    <>
      <ContinueButton content="Scan check" isLoading={isStarting} onPress={() => void run(start)} />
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
