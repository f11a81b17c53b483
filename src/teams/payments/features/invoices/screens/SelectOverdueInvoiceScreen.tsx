/*
 * Lists the invoices that still need settling and passes the chosen one's id on to the details
 * screen. The first open invoice counts as chosen until the resident picks another, and that one
 * value also decides between the list and its loading, error and empty states. The button at the
 * bottom exists only while something is chosen.
 */
import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { useHousingInvoices } from '@core/features/invoices/requests';
import {
  findInvoiceAmountCents,
  formatDate,
  isInvoiceInProcessingState,
  SHORT_MONTH_FORMAT,
} from '@core/features/invoices/rules';
import type { HousingInvoice } from '@core/features/invoices/types';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { formatCents } from '@core/services/format/money';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useState } from 'react';
import { View } from 'react-native';
import { StatusMessageCardError } from '../../payment-notices/StatusMessageCard';
import { getInvoiceName, SELECT_INVOICE_COPY } from '../texts';

/**
 * Joins what is known with a dot: an amount and a date give both, one of them gives just that, and
 * none gives an empty note. The amount is compared with undefined, so a zero would still be
 * printed.
 */
function noteOf(invoice: HousingInvoice) {
  const due = formatDate(invoice.dueAt, SHORT_MONTH_FORMAT);
  const amountCents = findInvoiceAmountCents(invoice);
  return [amountCents !== undefined && formatCents(amountCents), due && `Due ${due}`].filter(Boolean).join(' · ');
}

export default function SelectOverdueInvoiceScreen() {
  const copy = useHousingCopyFor('invoices.selectOverdueInvoice', SELECT_INVOICE_COPY);
  const { navigateTo } = useZelkNavigation();
  const returnToRent = useReturnToRent();
  const { invoices, isFetching, isError, refetch } = useHousingInvoices();
  // Leaves out invoices that are being processed, so one can't be offered for payment twice.
  const open = invoices.filter(({ status }) => !isInvoiceInProcessingState(status));
  // Keeps the id and not the invoice, because each new answer may bring new objects.
  const [selectedId, setSelectedId] = useState<string>();
  // If the picked invoice drops out after a refresh, the choice falls back to the first one left.
  // With an empty list it is undefined, which the code below takes as nothing to settle.
  const selected = open.find(({ id }) => id === selectedId) ?? open[0];

  // The order matters: loading comes before the error, and both before the empty state, so
  // "nothing overdue" appears only after a read that succeeded. If there are open invoices, they
  // stay visible during a refresh or after a failed one.
  function content() {
    // An older answer may predate the invoice that a notification is about.
    if (!selected && isFetching) return <LoadingRowGroup />;
    if (!selected && isError) {
      return (
        <StatusMessageCardError
          title={copy.errorTitle}
          description={copy.errorDescription}
          retryLabel={copy.tryAgain}
          onRetry={refetch}
        />
      );
    }
    // The email about an invoice leads here also once that has been paid.
    if (!selected) {
      return (
        <EmptyState
          icon="check-circle-regular"
          title={copy.empty}
          action={{ label: 'Back to Rent', onPress: returnToRent }}
        />
      );
    }
    // The group role and label tell a screen reader that the rows are alternatives. Comparing
    // objects works for the radio, as the selected invoice comes from this same array.
    return (
      <View role="radiogroup" aria-label={copy.heading}>
        <RowGroup>
          {open.map((invoice) => (
            <ItemRow
              key={invoice.id}
              icon="invoice-regular"
              title={getInvoiceName(invoice.invoiceType)}
              note={noteOf(invoice)}
              trailing={<Radio isSelected={invoice === selected} />}
              onPress={() => setSelectedId(invoice.id)}
            />
          ))}
        </RowGroup>
      </View>
    );
  }

  return (
    <Page
      testID="select-overdue-invoice"
      heading={copy.heading}
      footer={
        selected && (
          <Button
            content={copy.continueButton}
            size="large"
            behavior="fill"
            onPress={() => navigateTo('InvoiceDetails', { invoiceId: selected.id })}
          />
        )
      }
    >
      {content()}
    </Page>
  );
}
