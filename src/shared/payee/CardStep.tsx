import { digits, formatDigits } from '@app/shared/forms/digits';
import { displayMethod } from '@app/shared/wallet/method-display';
import { useAppDispatch } from '@core/features/store/hooks';
import { provisioningApi } from '@core/features/virtual-account/provisioning-requests';
import type { WalletAccount } from '@core/features/wallet/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { FormTextField, SubmitButton, useZodForm } from '@kit/screen/form';
import { Secondary } from '@kit/screen/text';
import * as z from '@platform/validation/zod.ahead';

const { confirmFundingCard } = provisioningApi.endpoints;

const schema = z.object({ billingZip: digits(5, 'Enter a 5-digit ZIP code.') });

interface Props {
  card: WalletAccount;
  /** May resolve to why that didn’t help. */
  onComplete: () => Promise<string | undefined> | Promise<void>;
}

/** Proves that a card is the member's by its billing ZIP code. */
export function CardStep({ card, onComplete }: Props) {
  const dispatch = useAppDispatch();
  const form = useZodForm({
    schema,
    defaultValues: { billingZip: '' },
    mode: 'onSubmit',
    async onSubmit({ billingZip }) {
      const { error } = await dispatch(confirmFundingCard.initiate({ cardId: card.id, billingZip }, { track: false }));
      if (error) {
        const message = getErrorMessage(error, 'We couldn’t check that. Please try again.');
        return { field: 'billingZip' as const, message };
      }
      const message = await onComplete();
      return message ? { message } : undefined;
    },
  });
  return (
    <>
      <Secondary.Md>{`To confirm that ${displayMethod(card).title} is yours, enter its billing ZIP code.`}</Secondary.Md>
      <FormTextField
        form={form}
        name="billingZip"
        label="Billing ZIP code"
        inputMode="numeric"
        format={formatDigits(5)}
      />
      <SubmitButton form={form} content="Confirm card" />
    </>
  );
}
