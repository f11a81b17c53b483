import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useAppDispatch } from '@core/features/store/hooks';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPoints } from '@core/services/format/amounts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { AmountRow, Rows } from '@kit/screen/rows';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { useState } from 'react';
import { usePointDeposit } from '../hooks';
import { getEscrowAccounts } from '../requests';
import {
  describeAccount,
  describeDeposit,
  describeRemaining,
  formatShare,
  getReceiving,
  hasSeveralAccounts,
} from '../rules';
import { chooseAccount } from '../state';
import type { PointSplitForm } from '../types';
import { AccountChoices, SheetStep } from './split-fields';

const TITLES = {
  accounts: 'Choose an account',
  confirm: 'Deposit these points?',
  error: 'We couldn’t deposit your points',
};

/** The deposit button, and the sheet that takes the member from there to the deposit. */
export function PointSplitCta({ accountId, form }: { accountId: string; form: PointSplitForm }) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  const { ref, open, close } = useZelkSheet();
  const [step, setStep] = useState<keyof typeof TITLES>('confirm');
  const { submitDeposit, isSubmitting, refusal } = usePointDeposit();
  const remaining = form.remainingClaimablePoints;
  const receiving = getReceiving(form);
  const withSeveralAccounts = receiving.filter(hasSeveralAccounts);

  function review() {
    setStep(withSeveralAccounts.length > 0 ? 'accounts' : 'confirm');
    open();
  }

  async function deposit() {
    const result = await submitDeposit(accountId, receiving);
    if (result.kind === 'busy') return;
    if (result.kind === 'refused') {
      showRefusal(TITLES.error, getErrorMessage(result.error));
      return setStep('error');
    }
    close();
    if (result.kind !== 'accepted') return;
    const { answer: receipt } = result;
    showReceipt('Points deposited', () => navigation.replace('PointDepositSuccess', { receipt }));
  }

  function onClosed() {
    // A roommate may have deposited the points in the meantime.
    if (step === 'error') void dispatch(getEscrowAccounts());
  }

  return (
    <>
      <Button
        content="Review deposit"
        size="large"
        behavior="fill"
        offReason={describeRemaining(remaining)}
        onPress={review}
      />
      <SheetPartial
        ref={ref}
        accessibilityLabel={TITLES[step]}
        goBack={step === 'confirm' && withSeveralAccounts.length > 0 && (() => setStep('accounts'))}
        onClosed={onClosed}
      >
        {step === 'accounts' && (
          <AccountChoices
            recipients={withSeveralAccounts}
            onChoose={(residentId, zelkMemberId) => dispatch(chooseAccount({ residentId, zelkMemberId }))}
          >
            <Button content="Continue" size="large" behavior="fill" onPress={() => setStep('confirm')} />
          </AccountChoices>
        )}
        {step === 'confirm' && (
          <SheetStep
            // It takes the place of the accounts without another sheet.
            role={withSeveralAccounts.length > 0 ? 'status' : undefined}
            title={TITLES.confirm}
            text={describeDeposit(receiving)}
          >
            <Rows>
              {receiving.map((recipient) => (
                <AmountRow
                  key={recipient.id}
                  title={recipient.name}
                  note={describeAccount(recipient)}
                  amount={formatShare(recipient.pointAmount)}
                />
              ))}
            </Rows>
            <ConfirmButton
              content={`Deposit ${formatPoints(form.totalClaimablePoints)} points`}
              offReason={describeRemaining(remaining)}
              isLoading={isSubmitting}
              onPress={deposit}
            />
          </SheetStep>
        )}
        {step === 'error' && (
          <SheetStep
            role="alert"
            title={TITLES.error}
            text={getErrorMessage(refusal, 'No points were moved. Check what’s available and try again.')}
          >
            <Button content="OK" size="large" behavior="fill" onPress={close} />
          </SheetStep>
        )}
      </SheetPartial>
    </>
  );
}
