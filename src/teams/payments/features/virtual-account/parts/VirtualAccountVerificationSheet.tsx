import { digits, formatDigits } from '@app/shared/forms/digits';
import { CardStep } from '@app/shared/payee/CardStep';
import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { VAccountProvisioningFailureReason } from '@core/constants/analytics-events/payments-housing-events';
import { useAppDispatch } from '@core/features/store/hooks';
import { provisioningApi } from '@core/features/virtual-account/provisioning-requests';
import { checkIsWalletCreditCard } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Secondary } from '@kit/screen/text';
import { replayClass } from '@kit/styles/replay-class';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { identityCheckKit } from '@platform/identity-check';
import * as z from '@platform/validation/zod.ahead';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { kindOf, trackProvisioningFailure, type Verification, type VerifiedDetails } from '../use-virtual-account';

const { encryptSsn, completeIdentityCheck } = provisioningApi.endpoints;
const UNTRACKED = { track: false };
const CHECK_FAILED = 'We couldn’t check that. Please try again.';

interface StepProps {
  /** Resolves to why the check didn’t count. */
  onComplete: (details?: VerifiedDetails) => Promise<string | undefined>;
}

const ssnSchema = z.object({ ssn: digits(9, 'Enter all 9 digits.') });

function SsnStep({ onComplete }: StepProps) {
  const dispatch = useAppDispatch();
  const form = useZodForm({
    schema: ssnSchema,
    defaultValues: { ssn: '' },
    mode: 'onSubmit',
    async onSubmit(values) {
      const { data, error } = await dispatch(encryptSsn.initiate(values, UNTRACKED));
      if (!data) return { field: 'ssn' as const, message: getErrorMessage(error, CHECK_FAILED) };
      const message = await onComplete({ encryptedSsn: data.encryptedSsn });
      return message ? { message } : undefined;
    },
  });
  return (
    <>
      <Secondary.Md>
        We’re required to verify your identity before we open your payment account. This won’t affect your credit score.
      </Secondary.Md>
      <View {...replayClass(true)}>
        <FormTextField
          form={form}
          name="ssn"
          secureTextEntry
          label="SSN or ITIN"
          inputMode="numeric"
          format={formatDigits(9)}
        />
      </View>
      <SubmitButton form={form} content="Verify" />
    </>
  );
}

const noFields = z.object({});

function IdentityStep({ alloyToken, onComplete }: StepProps & { alloyToken: string }) {
  const dispatch = useAppDispatch();
  const form = useZodForm({
    schema: noFields,
    defaultValues: {},
    async onSubmit() {
      const outcome = await identityCheckKit.run(alloyToken);
      if (outcome === 'canceled') return undefined;
      if (outcome !== 'approved') {
        trackProvisioningFailure(VAccountProvisioningFailureReason.ALLOY_ASSESSMENT_FAILED);
        return { message: 'We couldn’t verify your identity. Please try again.' };
      }
      const { error } = await dispatch(completeIdentityCheck.initiate({ alloyToken }, UNTRACKED));
      if (error) return { message: getErrorMessage(error, CHECK_FAILED) };
      const message = await onComplete();
      return message ? { message } : undefined;
    },
  });
  return (
    <>
      <Secondary.Md>We need a photo of your ID to open your payment account. It takes about a minute.</Secondary.Md>
      <SubmitButton form={form} content="Verify with my ID" />
    </>
  );
}

function NoCardToConfirm() {
  useEffect(() => trackProvisioningFailure(VAccountProvisioningFailureReason.FRAUD_ASSESSMENT_FAILED_NO_CARD), []);
  return <Secondary.Md>We couldn’t confirm this payment method. Choose another one and try again.</Secondary.Md>;
}

/** The title stays the same from one check to the next. */
function NextCheckNews({ kind }: { kind?: string }) {
  const [firstKind] = useState(kind);
  return <SpokenMessage id={kind} text={kind === firstKind ? undefined : 'There’s another step'} />;
}

interface Props extends StepProps {
  /** The sheet is open while there is one. */
  verification?: Verification;
  method?: WalletAccount;
  onClose: () => void;
}

/** The checks that the service asks for before it opens a virtual account. */
export function VirtualAccountVerificationSheet({ verification, method, onComplete, onClose }: Props) {
  function step() {
    if (!verification) return null;
    if ('alloyToken' in verification) return <IdentityStep {...verification} onComplete={onComplete} />;
    if ('needsSsn' in verification) return <SsnStep onComplete={onComplete} />;
    return checkIsWalletCreditCard(method) ? <CardStep card={method} onComplete={onComplete} /> : <NoCardToConfirm />;
  }

  return (
    <TitledDialog show={verification !== undefined} onClose={onClose} title="Confirm it’s you" closeLabel="Not now">
      {verification && <NextCheckNews kind={kindOf(verification)} />}
      {step()}
    </TitledDialog>
  );
}
