import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { MethodRow } from '@app/shared/wallet/MethodRow';
import {
  findSelectedPaymentMethod,
  getPaymentMethodFormValues,
  getPaymentMethodUniqueId,
} from '@core/features/gym/checkout-form';
import { checkIsBankAccount } from '@core/features/wallet/item-tests';
import { deferNavigationUntilSheetClosed } from '@core/features/wallet/method-selection';
import { formatAccountName } from '@core/services/format/account-number';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { canPayWith, getPaymentMethodDisplay, type PaymentMethod, useAllPaymentMethods } from './payment-methods';
import type { PaymentChoice } from './use-payment-choice';

const SCOPES = ['THIRD_PARTY_CREDIT_CARD', 'THIRD_PARTY_DEBIT_CARD', 'ACH'] as const;

interface Props {
  /** "card-12" or "bank-12"; empty while nothing is chosen. */
  selectedId: string;
  error?: string;
  onSelect: (choice: PaymentChoice) => void;
}

export function MethodIcon({ method }: { method: PaymentMethod }) {
  if (checkIsBankAccount(method)) return <CardBrandIcon brand="BANK" />;
  return <CardBrandIcon brand={method.isZelkCard ? 'ZELK' : markedBrandOf(method)} />;
}

/** The chosen payment method, and the sheet to choose another from. */
export function PaymentMethodSelector({ selectedId, error, onSelect }: Props) {
  const { allPaymentMethods, isLoading } = useAllPaymentMethods();
  const { navigateToAddPaymentByScopes, navigateToBankAccountVerify } = useAddPaymentNavigation();
  const sheet = useZelkSheet();
  const [markedId, setMarkedId] = useState('');
  const selected = findSelectedPaymentMethod(allPaymentMethods, selectedId);
  const marked = findSelectedPaymentMethod(allPaymentMethods, markedId);

  function open() {
    setMarkedId(selectedId);
    sheet.open();
  }

  function leaveFor(navigate: () => void) {
    sheet.close();
    deferNavigationUntilSheetClosed(navigate);
  }

  function confirm() {
    if (marked) onSelect(getPaymentMethodFormValues(marked));
    sheet.close();
  }

  const display = selected && getPaymentMethodDisplay(selected);
  return (
    <>
      <RowGroup title="Pay with">
        {isLoading ? (
          <LoadingRows count={1} />
        ) : (
          <LinkRow
            leading={selected && <MethodIcon method={selected} />}
            icon={selected ? undefined : 'credit-card-regular'}
            title={
              display
                ? formatAccountName(display.displayName || display.cardBrand, display.lastFour)
                : 'Choose a payment method'
            }
            onPress={open}
          />
        )}
      </RowGroup>
      <ErrorText>{error}</ErrorText>
      <SheetPartial ref={sheet.ref} accessibilityLabel="Payment method" testID="gym-payment-methods">
        <Box gap="between-lg">
          <Heading.Md>Pay with</Heading.Md>
          {allPaymentMethods.length === 0 ? (
            <EmptyState
              icon="credit-card-regular"
              title="No payment methods yet"
              text="Add a card or bank account to continue."
            />
          ) : (
            <Box role="radiogroup" aria-label="Payment method">
              {allPaymentMethods.map((method) => {
                const id = getPaymentMethodUniqueId(method);
                return (
                  <MethodRow
                    key={id}
                    method={method}
                    isSelected={id === markedId}
                    isDisabled={!canPayWith(method)}
                    onPress={canPayWith(method) ? () => setMarkedId(id) : undefined}
                    onVerify={
                      checkIsBankAccount(method)
                        ? () =>
                            leaveFor(() =>
                              navigateToBankAccountVerify({
                                accountId: String(method.id),
                                verificationStatus: method.verificationStatus,
                              }),
                            )
                        : undefined
                    }
                  />
                );
              })}
            </Box>
          )}
          <LinkRow
            icon="plus-regular"
            title="Add a payment method"
            onPress={() => leaveFor(() => navigateToAddPaymentByScopes([...SCOPES]))}
          />
          {allPaymentMethods.length > 0 && (
            <Button content="Confirm" size="large" behavior="fill" isDisabled={!marked} onPress={confirm} />
          )}
        </Box>
      </SheetPartial>
    </>
  );
}
