import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import type { WalletAccount } from '@core/features/wallet/types';
import { checkIsVenmoPaymentMethod } from '@core/features/wallet/venmo';
import { createContext, type ReactNode, useContext, useState } from 'react';

/** What the member fills in to pay. */
export interface CorePaymentForm {
  paymentMethod?: WalletAccount;
}

/** What a checkout tells the parts that it is made of. */
export interface CoreMetadata {
  /** How points are valued here; without it none are. */
  zelkPoints?: { useCase: string; partnerId?: string };
}

export interface FormActions {
  setPaymentMethod: (method: WalletAccount | undefined) => void;
}

export const getDefaultForm = (): CorePaymentForm => ({});
export const getDefaultCoreMetadata = (): CoreMetadata => ({});

function placeOf(method: WalletAccount): number {
  if (checkIsBankAccount(method)) return method.defaultAccount ? 5 : 6;
  if (checkIsVenmoPaymentMethod(method)) return 4;
  const first = method.isZelkCard ? 0 : 2;
  return method.isDefaultCard ? first : first + 1;
}

/** As a checkout lists them: the program's own cards, other cards, bank accounts; the default one of each kind leads. */
export const getOrderedPaymentMethods = (methods: readonly WalletAccount[]): WalletAccount[] =>
  [...methods].sort((one, other) => placeOf(one) - placeOf(other));

export const CoreMetadataContext = createContext<CoreMetadata>(getDefaultCoreMetadata());
const FormContext = createContext<CorePaymentForm>(getDefaultForm());
export const FormActionsContext = createContext<FormActions>({ setPaymentMethod: () => {} });

interface ProviderProps {
  metadata?: CoreMetadata;
  children?: ReactNode;
}

export function CorePaymentFormProvider({ metadata = getDefaultCoreMetadata(), children }: ProviderProps) {
  const [form, setForm] = useState(getDefaultForm);
  const actions: FormActions = {
    setPaymentMethod: (paymentMethod) => setForm((last) => ({ ...last, paymentMethod })),
  };
  return (
    <CoreMetadataContext value={metadata}>
      <FormActionsContext value={actions}>
        <FormContext value={form}>{children}</FormContext>
      </FormActionsContext>
    </CoreMetadataContext>
  );
}

/** The payment form of the checkout around this screen; an empty one outside a checkout. */
export const useCorePaymentFormContext = () => ({
  metadata: useContext(CoreMetadataContext),
  form: useContext(FormContext),
  ...useContext(FormActionsContext),
});
