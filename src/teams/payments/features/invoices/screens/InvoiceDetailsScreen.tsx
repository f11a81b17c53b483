/*
 * Shows one invoice and lets the resident pay it from a bank account. The route's id drives a
 * query, and from its answer the screen works out in turn whether the invoice is gone, open and
 * payable. The invoice also decides which accounts may be chosen, so no account is selected before
 * it has loaded. Payment and its error come from usePayInvoice, while the picked account is kept
 * under a key of its own for each invoice.
 */
import { HelpRow } from '@app/shared/links/HelpRow';
import { NotificationBanner } from '@app/shared/notices/NotificationBanner';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { useBankAccount, useBankAccountNeed } from '@app/teams/payments/parts/BankAccountOptions';
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { SummaryList, SummaryRow } from '@app/teams/payments/parts/SummaryList';
import { useGetInvoiceQuery } from '@core/features/invoices/requests';
import {
  findInvoiceAmountCents,
  formatDate,
  getPaymentMethodLabel,
  isInNetworkInvoice,
  isInvoiceInProcessingState,
  MISSING_VALUE,
  SHORT_MONTH_FORMAT,
} from '@core/features/invoices/rules';
import type { HousingInvoice } from '@core/features/invoices/types';
import { useKeptChoice } from '@core/features/store/form-drafts';
import type { WalletAccount } from '@core/features/wallet/types';
import { useHousingCopyFor } from '@core/services/content/housing-copy';
import { getErrorMessage, isNotFound } from '@core/services/errors/error-checks';
import { ACCOUNT_MASK } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingState } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { Caret, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { StyleSheet } from 'react-native';
import { PaymentMethodSelector } from '../../payment-method/housing-sheet/PaymentMethodSelector';
import { useHousingMethods } from '../../payment-method/housing-sheet/use-housing-methods';
import { StatusMessageCardError } from '../../payment-notices/StatusMessageCard';
import { ZelkCardlessTermsNCondition } from '../../payment-summary/parts/ZelkCardlessTermsNCondition';
import { getInvoiceName, INVOICE_DETAILS_COPY } from '../texts';
import { usePayInvoice } from '../use-pay-invoice';

/**
 * Stands in for the amount card, the list of items and one more row, in the order in which the
 * loaded page shows them.
 */
const InvoiceSkeleton = () => (
  <LoadingState>
    <Card layout="dense">
      <Skeleton width={140} height={44} />
      <Box flexDirection="row" justifyContent="space-between">
        <Skeleton width="45%" height={40} />
        <Skeleton width="45%" height={40} />
      </Box>
    </Card>
    <Card layout="dense">
      <Skeleton height={20} />
      <Skeleton height={20} />
      <Skeleton height={20} />
    </Card>
    <Skeleton height={72} borderRadius={16} />
  </LoadingState>
);

/**
 * A date that is absent or can't be formatted gives the placeholder, so the column keeps its place
 * next to the other one.
 */
const DateColumn = ({ label, date }: { label: string; date?: string }) => (
  <SummaryRow
    embedded
    size="small"
    orientation="vertical"
    label={label}
    value={formatDate(date, SHORT_MONTH_FORMAT) ?? MISSING_VALUE}
    style={styles.column}
  />
);

/**
 * The closed state of the account selector: the masked account, with a note below it when
 * something about the account stands in the way.
 */
function ChosenMethod({ method }: { method: WalletAccount }) {
  const obstacleNote = useObstacleNote(method);
  return (
    <Box flexDirection="row" alignItems="center" gap="between-md">
      <Thumbnail icon="bank-regular" hasHighlight />
      <Box flex={1}>
        <Strong.Xxs>{getPaymentMethodLabel(method, ` ${ACCOUNT_MASK}`)}</Strong.Xxs>
        {obstacleNote && <Secondary.Xs>{obstacleNote}</Secondary.Xs>}
      </Box>
      <Caret />
    </Box>
  );
}

/**
 * The read-only part, shown for open, processing and paid invoices alike. The banners go by the
 * exact status, so an unknown status gets none.
 */
function Invoice({ invoice, copy }: { invoice: HousingInvoice; copy: typeof INVOICE_DETAILS_COPY }) {
  // The label is the item's own description, else "Return fee" for a fee, else the name of the
  // invoice type. An item { type: 'fee', amountCents: 2500 } is called "Return fee", and an empty
  // item on an invoice without a type is called "Payment". Missing items give no rows.
  const items = (invoice.lineItems ?? []).map(({ type, description, amountCents }) => ({
    label: description ?? (type === 'fee' ? 'Return fee' : getInvoiceName(invoice.invoiceType)),
    value: formatOptionalCents(amountCents),
  }));
  return (
    <>
      {invoice.status === 'paid' && <NotificationBanner type="positive" description="This invoice has been paid." />}
      {invoice.status === 'processing' && (
        <NotificationBanner description="Your payment for this invoice is processing." />
      )}
      <Card layout="dense">
        <Box gap="between-2xs">
          <Secondary.Sm>{copy.amountDue}</Secondary.Sm>
          <Strong.Lg tabular>{formatOptionalCents(findInvoiceAmountCents(invoice))}</Strong.Lg>
        </Box>
        <Divider />
        <Box flexDirection="row" gap="between-md">
          <DateColumn label={copy.initiatedOn} date={invoice.initiatedAt} />
          <DateColumn label={copy.invoiceDueOn} date={invoice.dueAt} />
        </Box>
      </Card>
      <SummaryList
        size="small"
        items={[{ label: 'Invoice number', value: invoice.invoiceNumber ?? MISSING_VALUE }, ...items]}
      />
    </>
  );
}

/**
 * Hooks run on every render, with or without an invoice, so each value below has to cope with
 * undefined until the query answers.
 */
export default function InvoiceDetailsScreen({ route }: ScreenProps<'InvoiceDetails'>) {
  const { invoiceId } = route.params;
  const copy = useHousingCopyFor('invoices.invoiceDetails', INVOICE_DETAILS_COPY);
  // Reads again on mount and on focus even if an answer is cached, because the invoice may have
  // been paid or withdrawn elsewhere in the meantime.
  const query = useGetInvoiceQuery(invoiceId, { refetchOnMountOrArgChange: true, refetchOnFocus: true });
  // The key holds the invoice id, as in "invoice:late", so an account picked for one invoice isn't
  // carried over to another. It stays undefined until the resident picks one.
  const { choice: accountId, choose: setAccountId } = useKeptChoice<number | undefined>(
    `invoice:${invoiceId}`,
    undefined,
  );
  const { pay, isSubmitting, error } = usePayInvoice(invoiceId, copy.paymentError, accountId);
  // A failed read can leave the earlier answer in the query. Dropping it on a 404 takes the
  // amount, the accounts and the button away together; after other errors the last known invoice
  // stays on screen.
  const isGone = isNotFound(query.error);
  // The property may withdraw one that is on screen.
  const invoice = isGone ? undefined : query.currentData;
  // Undefined while there is no invoice, which is not the same as false: the network isn't known
  // yet.
  const isInNetwork = invoice && isInNetworkInvoice(invoice);
  const { getPaymentMethodStatus } = useHousingMethods('ach', isInNetwork);
  // The test refuses every account until the invoice is there and then those that the selector
  // shows as disabled. So the default account can be passed over: a HOUSING_VENMO invoice takes a
  // linked account before a default one that was entered by hand.
  const account = useBankAccount(
    accountId,
    // The invoice tells which accounts can pay it.
    (bank) => invoice !== undefined && !getPaymentMethodStatus(bank).isDisabled,
  );
  // Turns the state of the account into the button's reason for being off and its loading state,
  // so the button can stay visible and explain itself.
  const need = useBankAccountNeed(account);
  const { navigateTo } = useZelkNavigation();
  const dueCents = findInvoiceAmountCents(invoice);
  // Open means any status outside the processing ones, so a status this app doesn't know, such as
  // IN_COLLECTION, can still be paid.
  const isOpen = invoice !== undefined && !isInvoiceInProcessingState(invoice.status);
  // An unknown amount and a zero are both unpayable but look different: undefined brings up the
  // card with a retry, 0 just hides the payment part, and 2500 shows the accounts and the button.
  const isPayable = isOpen && dueCents !== undefined && dueCents > 0;

  // With no invoice, exactly one state fits a finished or running read: the skeleton while
  // fetching, the withdrawn notice after a 404, or the error card after another failure. Since all
  // of them require that there is no invoice, a later read in the background doesn't replace a
  // page that is already filled.
  return (
    <Page
      testID="invoice-details"
      title="Invoice"
      footer={
        isPayable && (
          <>
            <ErrorText isTriedAgain={isSubmitting}>{error}</ErrorText>
            <Button
              content={copy.payNow}
              size="large"
              behavior="fill"
              offReason={need.offReason}
              isLoading={isSubmitting || need.isLoading}
              onPress={() => invoice && account && void pay(invoice, account)}
            />
          </>
        )
      }
    >
      {!invoice && query.isFetching && <InvoiceSkeleton />}
      {!invoice && !query.isFetching && isGone && (
        <EmptyState
          icon="receipt-regular"
          title="This invoice is no longer available"
          text="You’ll find what’s due on the Rent tab."
          action={{ label: 'Go to Rent', onPress: () => navigateTo('RentHome') }}
        />
      )}
      {!invoice && !query.isFetching && query.isError && !isGone && (
        <StatusMessageCardError
          title={copy.errorTitle}
          description={getErrorMessage(query.error, copy.errorDescription)}
          retryLabel={copy.tryAgain}
          onRetry={query.refetch}
        />
      )}
      {invoice && <Invoice invoice={invoice} copy={copy} />}
      {isOpen && dueCents === undefined && (
        <StatusMessageCardError
          title="We don’t know the amount due yet"
          description="You can pay this invoice once we have it."
          retryLabel={copy.tryAgain}
          onRetry={query.refetch}
        />
      )}
      {isPayable && (
        <>
          <RowGroup title={copy.paymentMethod}>
            <PaymentMethodSelector
              constraint="ach"
              isInNetwork={isInNetwork}
              selectedPaymentMethod={account}
              onSelectPaymentMethod={({ id }) => setAccountId(Number(id))}
              onRenderPaymentSelector={(method) => <ChosenMethod method={method} />}
            />
          </RowGroup>
          {account && <ZelkCardlessTermsNCondition buttonContent={copy.payNow} account={account} />}
        </>
      )}
      {/* Who has paid already, or doubts its fee, mustn't be left with the button alone. */}
      {invoice && <HelpRow subject="invoice" />}
    </Page>
  );
}

/**
 * Both date columns grow equally, so each takes half of the row whatever its text.
 */
const styles = StyleSheet.create({ column: { flex: 1 } });
