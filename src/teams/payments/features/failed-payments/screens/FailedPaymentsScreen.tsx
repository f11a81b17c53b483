/*
 * Lists the payments that wait for a retry and lets the member pick one to resolve. The full
 * history is filtered down to those payments, one of them is always preselected, and Continue
 * passes its id to the option screen. Without such a payment the screen shows loading, an error or
 * an empty state instead.
 */
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { isPendingRetry } from '@core/features/payment-history/status';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { interpolateText } from '@core/services/text/interpolation';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useState } from 'react';
import { View } from 'react-native';
import { FRESH, usePaymentsQuery } from '../../payment-history/use-payments-query';
import { NothingToResolve, RetryCountdown, UnknownStanding } from '../parts/pieces';
import { isKnownAsSettled, retryCentsOf } from '../rules';
import { FAILED_PAYMENTS_COPY } from '../texts';

export default function FailedPaymentsScreen() {
  const copy = useHousingCopyFor('retry.failedPayments', FAILED_PAYMENTS_COPY);
  const { navigateTo } = useZelkNavigation();
  const query = usePaymentsQuery(FRESH);
  // Stays undefined until there is data, which keeps "not loaded" apart from an empty list.
  const payments = query.currentData?.filter(isPendingRetry);
  // A payment in a status that this version doesn't know may still need the member.
  const hasUnknown = query.currentData?.some((payment) => !isKnownAsSettled(payment));
  // Holds the id and not the payment, so the choice survives a refetch that brings new objects.
  const [selectedId, setSelectedId] = useState<string>();
  // Falls back to the first payment when nothing was picked or the picked one has left the list.
  // With payments a and b and b picked, a becomes selected once b no longer waits for a retry.
  const selected = payments?.find(({ id }) => id === selectedId) ?? payments?.[0];

  // Covers both missing data and an empty list, since an empty list has no first payment. During a
  // fetch the data is withheld, so the empty state appears only for a finished answer. A list that
  // does hold a payment skips this branch and stays visible while it refetches.
  if (!payments || !selected) {
    return (
      <Page title="Failed payments">
        <QueryView
          // The bank may have declined a debit since an older answer.
          query={{ ...query, currentData: query.isFetching ? undefined : payments }}
          errorTitle="We couldn’t load your payments"
          empty={hasUnknown ? <UnknownStanding /> : <NothingToResolve />}
        />
      </Page>
    );
  }
  const count = payments.length;
  return (
    <Page
      testID="failed-payments"
      heading={count === 1 ? copy.headingSingular : interpolateText(copy.headingPlural, { count })}
      description={copy.subheading}
      footer={
        <Button
          content={copy.continueButton}
          size="large"
          behavior="fill"
          onPress={() => navigateTo('RetryPaymentOption', { paymentId: selected.id })}
        />
      }
    >
      <View role="radiogroup" aria-label={copy.subheading}>
        <RowGroup>
          {payments.map((payment) => (
            <ItemRow
              key={payment.id}
              title={`${payment.description ?? copy.defaultPaymentType} · ${formatOptionalCents(retryCentsOf(payment))}`}
              note={<RetryCountdown retryAt={payment.retryAt} />}
              trailing={<Radio isSelected={payment === selected} />}
              onPress={() => setSelectedId(payment.id)}
            />
          ))}
        </RowGroup>
      </View>
    </Page>
  );
}
