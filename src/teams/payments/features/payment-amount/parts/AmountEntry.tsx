import { useIsBalanceLoading, usePaymentButtons } from '@app/shared/home/use-payment-buttons';
import { useAmountEntry } from '@app/teams/payments/features/payment-amount/use-amount-entry';
import { selectPaymentAmountInCents } from '@core/features/payment-checkout/selectors';
import { toCents } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { formatEntry } from '@kit/controls/text-entries/entry-formats';
import { Page } from '@kit/screen/Page';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { AmountField } from './AmountField';

interface Props {
  /** The amount of a payment that is already being put together. */
  isEditing?: boolean;
  /** Opens the next step in the network. */
  goOn: () => void;
}

export const textOf = (cents: number) => (cents > 0 ? formatEntry('currency', (cents / 100).toFixed(2)) : '');

/** Asks how much rent to pay. */
export function AmountEntry({ isEditing = false, goOn }: Props) {
  const goBack = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();
  const startCents = useSelector(selectPaymentAmountInCents);
  const isLoading = useIsBalanceLoading();
  const { totalBalanceValue } = usePaymentButtons();
  const { error, clearError, confirm } = useAmountEntry({ isEditing });
  const [entry, setEntry] = useState({ text: isEditing ? textOf(startCents) : '', cents: isEditing ? startCents : 0 });

  function enter(text: string, cents: number) {
    clearError();
    setEntry({ text, cents });
  }

  function submit() {
    // What the property takes is not known yet, whichever key was pressed.
    if (isLoading) return;
    const next = confirm(entry.cents);
    if (next === 'back') goBack();
    if (next === 'check') navigateTo('CheckDetail');
    if (next === 'checkout') goOn();
  }

  const balance = toCurrencyString(totalBalanceValue);
  return (
    <Page
      testID="amount-entry"
      title={isEditing ? 'Change amount' : 'Pay another amount'}
      footer={
        <Button
          content={isEditing ? 'Save amount' : 'Continue'}
          size="large"
          behavior="fill"
          isLoading={isLoading}
          onPress={submit}
        />
      }
    >
      <AmountField text={entry.text} onChange={enter} onSubmit={submit} error={error} />
      {totalBalanceValue > 0 && (
        <View style={styles.suggestion}>
          <ChipAssist content={`Balance due ${balance}`} onPress={() => enter(balance, toCents(totalBalanceValue))} />
        </View>
      )}
    </Page>
  );
}

const styles = StyleSheet.create({ suggestion: { flexDirection: 'row', justifyContent: 'center' } });
