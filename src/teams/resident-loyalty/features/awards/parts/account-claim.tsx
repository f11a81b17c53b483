import type { EscrowAccount } from '@core/features/awards/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatPoints } from '@core/services/format/amounts';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { QueryView } from '@kit/screen/QueryView';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createContext, use } from 'react';
import { AccountChoices, SheetStep, SplitRecipients, SplitTypeControl } from '../../point-deposit/parts/split-fields';
import { describeDeposit, describeRemaining, formatShare, hasSeveralAccounts } from '../../point-deposit/rules';
import { ClaimRewardsSteps, useClaimEscrowRewards } from '../claim-flow';
import { useClaimAccountRewards } from '../use-claim-account-rewards';
import { RewardsDepositError } from './claim-sheets';

const AccountClaimContext = createContext<ReturnType<typeof useClaimAccountRewards> | undefined>(undefined);

function useAccountClaim() {
  const claim = use(AccountClaimContext);
  if (!claim) throw new Error('The steps of an account claim need a ClaimAccountRewardsWrapper');
  return claim;
}

function DepositButton({ offReason, onPress }: { offReason?: string; onPress: () => void }) {
  const { account, receiving, isSubmitting } = useAccountClaim();
  return (
    <Box gap="between-sm">
      <Secondary.Xs>{describeDeposit(receiving)}</Secondary.Xs>
      <ConfirmButton
        content={`Deposit ${formatPoints(account.availablePoints)} points`}
        offReason={offReason}
        isLoading={isSubmitting}
        onPress={onPress}
      />
    </Box>
  );
}

export function RoommateSplit() {
  const { setRoommateSplit } = useClaimEscrowRewards();
  const { account, query, needsAccounts, setSplitType, confirmSplit } = useAccountClaim();
  return (
    <SheetStep
      title={`Split ${formatPoints(account.availablePoints)} points`}
      text={`Your property awarded these to everyone at ${account.residenceName}.`}
    >
      <QueryView query={query} errorTitle="We couldn’t load the residents on your lease">
        {({ type, form }) => {
          const action = { offReason: describeRemaining(form.remainingClaimablePoints), onPress: confirmSplit };
          return (
            <Box gap="between-lg">
              <SplitTypeControl type={type} onChange={setSplitType} />
              <SplitRecipients
                form={form}
                type={type}
                ownResidentIds={account.usersResidentIds}
                onChange={(next) => setRoommateSplit({ type, form: next })}
              />
              {needsAccounts ? (
                <Button content="Continue" size="large" behavior="fill" {...action} />
              ) : (
                <DepositButton {...action} />
              )}
            </Box>
          );
        }}
      </QueryView>
    </SheetStep>
  );
}

export function MultipleAccounts() {
  const { currentStep, setCurrentStep } = useClaimEscrowRewards();
  const { recipients, chooseAccount, confirmAccounts } = useAccountClaim();
  return (
    <AccountChoices recipients={recipients.filter(hasSeveralAccounts)} onChoose={chooseAccount}>
      <Box>
        {recipients.map(({ id, name, pointAmount }) => (
          <ValueLine key={id} label={name} value={formatShare(pointAmount)} />
        ))}
      </Box>
      <Box gap="between-sm">
        <DepositButton onPress={confirmAccounts} />
        <Button
          content="Change the split"
          size="large"
          behavior="fill"
          color="secondary"
          onPress={() => setCurrentStep(currentStep - 1)}
        />
      </Box>
    </AccountChoices>
  );
}

export function ClaimAccountRewardsWrapper({ account, onClose }: { account: EscrowAccount; onClose: () => void }) {
  const claim = useClaimAccountRewards(account, onClose);
  const { steps, currentStep } = useClaimEscrowRewards();
  const step = steps[currentStep];
  // Closing reloads the list, in case a roommate deposited the points first.
  if (claim.error) {
    return (
      <>
        <RewardsDepositError />
        <ErrorText>{getErrorMessage(claim.error)}</ErrorText>
        <Button content="OK" size="large" behavior="fill" onPress={onClose} />
      </>
    );
  }
  return (
    <AccountClaimContext value={claim}>
      {step === ClaimRewardsSteps.ROOMMATE_SPLIT && <RoommateSplit />}
      {step === ClaimRewardsSteps.MULTIPLE_ACCOUNTS && <MultipleAccounts />}
    </AccountClaimContext>
  );
}
