import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { useTask } from '@app/shared/tasks/use-task';
import { CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { replayClass } from '@kit/styles/replay-class';
import { useState } from 'react';
import { View } from 'react-native';
import { useResendConnectionCodeMutation } from '../requests';
import type { UrlCheck } from '../rules';
import { SELECT_COPY, UNSUPPORTED_COPY, USE_ACCOUNT_NUMBERS } from '../texts';
import { useBillPayConnection } from '../use-connection';

interface SheetProps {
  show: boolean;
  onClose: () => void;
}

const wide = { size: 'large', behavior: 'fill' } as const;

export function BillPayUnsupportedPropertySheet({ category, ...sheet }: SheetProps & Pick<UrlCheck, 'category'>) {
  const { navigateTo } = useZelkNavigation();
  function payAnotherWay() {
    sheet.onClose();
    if (category === 'VenmoOrPaypal') navigateTo('BillPayRentOption');
    else navigateTo('PaymentSelector', { flow: 'rent-vaccount' });
  }
  return (
    <TitledDialog
      {...sheet}
      title={SELECT_COPY.unsupportedPropertySheetTitle}
      text={UNSUPPORTED_COPY[category ?? 'other']}
      closeLabel="Try another address"
    >
      {category !== 'Zelk' && (
        <Button
          {...wide}
          content={category ? 'Choose another way to pay' : USE_ACCOUNT_NUMBERS}
          onPress={payAnotherWay}
        />
      )}
    </TitledDialog>
  );
}

export function PaymentMethodNotFoundSheet(sheet: SheetProps) {
  const { navigateTo } = useZelkNavigation();
  function addMethod() {
    sheet.onClose();
    navigateTo('AddPaymentScreenV2');
  }
  return (
    <TitledDialog
      {...sheet}
      title="Add a payment method first"
      text="We need a card or a verified bank account to make payments through your portal."
      closeLabel="Not now"
    >
      <Button {...wide} content="Add a payment method" onPress={addMethod} />
    </TitledDialog>
  );
}

/** Mounted only while the sheet is open, so the digits go when it closes. */
function CodeEntry() {
  const { info, answerCode } = useBillPayConnection();
  const [resend, resending] = useResendConnectionCodeMutation();
  const [code, setCode] = useState('');
  const [error, setError] = useState<string>();
  const checking = useTask();

  function enter(digits: string) {
    setCode(digits);
    setError(undefined);
  }

  const check = (digits: string) =>
    checking.run(() =>
      answerCode(digits).catch((failure) => {
        setCode('');
        setError(getErrorMessage(failure, 'We couldn’t check your code. Please try again.'));
      }),
    );

  async function sendAgain() {
    enter('');
    const { error: failure } = await resend();
    if (failure) setError(getErrorMessage(failure, 'We couldn’t send a new code. Please try again.'));
  }

  return (
    <>
      <Secondary.Md>{info?.jobInfo?.mfaMessage || 'Enter the code that your portal sent you.'}</Secondary.Md>
      <View {...replayClass(true)}>
        <CodeField
          value={code}
          onChange={enter}
          onComplete={check}
          isBusy={checking.isRunning}
          isSending={resending.isLoading}
          error={error}
        />
      </View>
      {resending.isSuccess && <Secondary.Xs role="status">A new code is on its way.</Secondary.Xs>}
      <Button {...wide} content="Resend code" color="secondary" isLoading={resending.isLoading} onPress={sendAgain} />
    </>
  );
}

export const BillPayOTCSheet = (sheet: SheetProps) => (
  <TitledDialog {...sheet} title="Enter your one-time code" closeLabel="Not now">
    <CodeEntry />
  </TitledDialog>
);
