import { CARD_SCOPES, PayWithSection } from '@app/shared/wallet/PayWith';
import { useAddedMethod } from '@app/shared/wallet/use-added-method';
import { findSelectedPaymentMethod, getPaymentMethodFormValues } from '@core/features/gym/checkout-form';
import { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { ErrorText } from '@kit/screen/ErrorText';
import { type PaymentMethod, useAllPaymentMethods } from './payment-methods';
import type { PaymentChoice } from './use-payment-choice';

const SCOPES = [...CARD_SCOPES, AcceptedPaymentMethod.ACH];

interface Props {
  /** "card-12" or "bank-12"; empty while nothing is chosen. */
  selectedId: string;
  error?: string;
  onSelect: (choice: PaymentChoice) => void;
}

/** The card or bank account that pays for a membership or a treatment. */
export function PaymentMethodSelector({ selectedId, error, onSelect }: Props) {
  const { allPaymentMethods, canPay, isLoading } = useAllPaymentMethods();
  const select = (method: PaymentMethod) => onSelect(getPaymentMethodFormValues(method));
  const adding = useAddedMethod(allPaymentMethods.filter(canPay), select);
  return (
    <>
      <PayWithSection
        methods={allPaymentMethods}
        selected={findSelectedPaymentMethod(allPaymentMethods, selectedId)}
        onSelect={select}
        adding={adding}
        canPay={canPay}
        addScopes={SCOPES}
        hasConfirmButton
        isLoading={isLoading}
      />
      <ErrorText>{error}</ErrorText>
    </>
  );
}
