import { useAppDispatch } from '@core/features/store/hooks';
import { formatPoints } from '@core/services/format/amounts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useSubmission } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { ErrorText } from '@kit/screen/ErrorText';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { AmountRow, ItemRow, Rows } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/use-core-toast';
import { Heading } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { useDepositLookUp } from '../hooks';
import { depositPoints, getEscrowAccounts } from '../requests';
import { formatShare, updateRecipient } from '../rules';
import { setCurrentForm } from '../state';
import type { Deposit, PointSplitForm, PointSplitRecipient } from '../types';

const accountsOf = (recipient: PointSplitRecipient) => recipient.availableZelkMemberData?.maskedEmailByUserIdMap ?? {};

export const describeAccount = (recipient: PointSplitRecipient) =>
  accountsOf(recipient)[recipient.zelkMemberId ?? ''] ?? 'Held until they join Zelk';

const TITLES = {
  accounts: 'Choose an account',
  confirm: 'Deposit these points?',
  error: 'We couldn’t deposit your points',
};

const Step = ({ title, text, children }: { title: string; text: string; children: ReactNode }) => (
  <Box gap="between-lg">
    <Box gap="between-xs">
      <Heading.Md>{title}</Heading.Md>
      <Secondary.Md>{text}</Secondary.Md>
    </Box>
    {children}
  </Box>
);

/** The deposit button, and the sheet that takes the member from there to the deposit. */
export function PointSplitCta({ accountId, form }: { accountId: string; form: PointSplitForm }) {
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const { ref, open, close } = useZelkSheet();
  const [step, setStep] = useState<keyof typeof TITLES>('confirm');
  const { submit, isSubmitting } = useSubmission({
    ...useDepositLookUp(),
    send: (deposit: Deposit, { headers }) => dispatch(depositPoints({ ...deposit, headers })).unwrap(),
    describe: () => `${formatPoints(form.totalClaimablePoints)} points from your property`,
  });
  const remaining = form.remainingClaimablePoints;
  const receiving = form.recipients.filter(({ pointAmount }) => pointAmount > 0);
  const withSeveralAccounts = receiving.filter((recipient) => Object.keys(accountsOf(recipient)).length > 1);

  function review() {
    setStep(withSeveralAccounts.length > 0 ? 'accounts' : 'confirm');
    open();
  }

  async function deposit() {
    const recipients = receiving.map(({ id, zelkMemberId, pointAmount }) => ({
      residentId: id,
      zelkMemberId,
      pointAmount,
    }));
    const outcome = await submit({ accountId, recipients });
    if (outcome.kind === 'busy') return;
    if (outcome.kind === 'refused') {
      if (!navigation.isFocused()) showToast({ title: TITLES.error, type: 'negative' });
      return setStep('error');
    }
    close();
    if (outcome.kind !== 'accepted' || !outcome.answer) return;
    // A member who left meanwhile keeps the screen they are on.
    if (navigation.isFocused()) navigation.replace('PointDepositSuccess', { receipt: outcome.answer });
    else showToast({ title: 'Points deposited', type: 'positive' });
  }

  function onClosed() {
    // A roommate may have deposited the points in the meantime.
    if (step === 'error') void dispatch(getEscrowAccounts());
  }

  return (
    <>
      <Box alignItems="center">
        {remaining < 0 ? (
          <ErrorText>{`That’s ${formatShare(-remaining)} more than you can deposit.`}</ErrorText>
        ) : (
          <Secondary.Sm>{formatShare(remaining)} remaining</Secondary.Sm>
        )}
      </Box>
      <Button content="Review deposit" size="large" behavior="fill" isDisabled={remaining !== 0} onPress={review} />
      <SheetPartial ref={ref} accessibilityLabel={TITLES[step]} dismissible={!isSubmitting} onClosed={onClosed}>
        {step === 'accounts' && (
          <Step
            title={TITLES.accounts}
            text="Some residents have more than one Zelk account. Pick where their points go."
          >
            {withSeveralAccounts.map((recipient) => (
              <Box key={recipient.id} role="radiogroup" aria-label={recipient.name}>
                <Strong.Xxs>{recipient.name}</Strong.Xxs>
                {Object.entries(accountsOf(recipient)).map(([zelkMemberId, email]) => (
                  <ItemRow
                    key={zelkMemberId}
                    title={email}
                    trailing={<Radio isSelected={zelkMemberId === recipient.zelkMemberId} />}
                    onPress={() => dispatch(setCurrentForm(updateRecipient(form, recipient.id, { zelkMemberId })))}
                  />
                ))}
              </Box>
            ))}
            <Button content="Continue" size="large" behavior="fill" onPress={() => setStep('confirm')} />
          </Step>
        )}
        {step === 'confirm' && (
          <Step title={TITLES.confirm} text="Points go straight to each account. This can’t be undone.">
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
              isDisabled={remaining !== 0}
              isLoading={isSubmitting}
              onPress={deposit}
            />
          </Step>
        )}
        {step === 'error' && (
          <Step title={TITLES.error} text="No points were moved. Check what’s available and try again.">
            <Button content="OK" size="large" behavior="fill" onPress={close} />
          </Step>
        )}
      </SheetPartial>
    </>
  );
}
