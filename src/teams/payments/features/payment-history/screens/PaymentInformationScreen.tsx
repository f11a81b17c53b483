import { HelpRow } from '@app/shared/links/HelpRow';
import { formatOptionalCents } from '@app/teams/payments/parts/format-cents';
import { SummaryList } from '@app/teams/payments/parts/SummaryList';
import { isLivblePayment } from '@core/features/payment-history/pay-over-time';
import { alignStatus, isPendingRetry } from '@core/features/payment-history/status';
import type { PaymentHistoryItem } from '@core/features/payment-history/types';
import { useUser } from '@core/features/user/use-user';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { LoadingRows } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Amount } from '@kit/typography/Amount';
import { skipToken } from '@reduxjs/toolkit/query';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PaymentOverdueBlock } from '../../payment-notices/PaymentOverdueBlock';
import { cancellationLines, paymentLines } from '../detail-lines';
import { documentFileName, generatePaymentDetailsHTML } from '../documents';
import { BnplPaymentLogo } from '../parts/BnplPaymentLogo';
import { DownloadButton } from '../parts/DownloadButton';
import { Installments } from '../parts/Installments';
import { PaymentActions } from '../parts/PaymentActions';
import { PaymentQueryView } from '../parts/PaymentQueryView';
import { PaymentTimeline } from '../parts/PaymentTimeline';
import { PaymentStatusBadge, PaymentStatusMessage, PendingPaymentBanner } from '../parts/status';
import { useGetPaymentDetailQuery } from '../requests';
import { derivePaymentDetail, flowOf, type PaymentDetail, titleOf } from '../rules';
import { usePaymentQuery } from '../use-payments-query';

const PaymentDetailBlock = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="between-sm">
    <SectionHeading title={title} />
    <Card layout="dense">{children}</Card>
  </Box>
);

const PostingDetailsText = ({ children }: { children: string }) => (
  <Secondary.Xs style={styles.posting}>{children}</Secondary.Xs>
);

function Summary({ payment, detail }: { payment: PaymentHistoryItem; detail: PaymentDetail }) {
  return (
    <Box gap="between-2xs">
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-xs">
        <Strong.Xs style={styles.title}>{titleOf(payment)}</Strong.Xs>
        <PaymentStatusBadge status={detail.paymentStatus} />
      </Box>
      <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between">
        <Amount>{formatOptionalCents(payment.amountCents)}</Amount>
        <Box alignItems="flex-end" flexShrink={1}>
          <BnplPaymentLogo payment={payment} />
          {detail.paymentInfo.map((line, index) => (
            <PostingDetailsText key={index}>{line}</PostingDetailsText>
          ))}
        </Box>
      </Box>
    </Box>
  );
}

/** A check whose payment failed was never printed. */
const wasMailed = (payment: PaymentHistoryItem) => flowOf(payment) === 'Check' && payment.status !== 'Failed';

function NextSteps({ payment }: { payment: PaymentHistoryItem }) {
  const { navigateTo } = useZelkNavigation();
  const isUnresolved = isPendingRetry(payment);
  const resolve = () => navigateTo('RetryPaymentOption', { paymentId: payment.id });
  const track = () => navigateTo('CheckTracking', { checkId: payment.id });
  return (
    <>
      {isUnresolved && <Button content="Resolve payment" size="large" behavior="fill" onPress={resolve} />}
      {/* A check in the mail can still be stopped, also after the debit for it was declined. */}
      {wasMailed(payment) && (
        <Button
          content="Track check"
          size="large"
          behavior="fill"
          treatment={isUnresolved ? 'ghost' : 'solid'}
          onPress={track}
        />
      )}
    </>
  );
}

function usePaymentDetail(payment?: PaymentHistoryItem | null) {
  const kind = payment && flowOf(payment);
  const hasOwnRecord = payment && (kind === 'Venmo' || kind === 'Mortgage');
  const fetched = useGetPaymentDetailQuery(hasOwnRecord ? { id: payment.id, kind } : skipToken, {
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
  });
  if (!payment) return { fetched };
  // The list already knows what the member has just done about the payment.
  const status = fetched.isFetching || fetched.isError ? payment.status : fetched.currentData?.status;
  const detail = derivePaymentDetail(payment, { ...fetched.currentData, status });
  // The list words some statuses by the kind of payment and by its steps; both must agree, also without the own record.
  const steps = fetched.currentData ? detail.paymentProgress : payment.paymentProgress;
  const paymentStatus = alignStatus(detail.paymentStatus, payment.paymentFlowType, steps);
  return { fetched, detail: { ...detail, paymentStatus } };
}

export default function PaymentInformationScreen({ route }: ScreenProps<'PaymentInformation'>) {
  const { fullName } = useUser();
  const query = usePaymentQuery(route.params.paymentId);
  const found = query.currentData;
  const { detail, fetched } = usePaymentDetail(found);
  const isWaiting = useBriefWait(fetched.isLoading);
  const cancellation = detail ? cancellationLines(detail) : [];
  const download = found && detail && (
    <DownloadButton
      label="Download payment details"
      build={() => ({
        html: generatePaymentDetailsHTML(found, detail, fullName),
        fileName: documentFileName('payment_details'),
        title: 'Payment details',
      })}
    />
  );

  return (
    <Page
      testID="payment-information"
      title="Payment details"
      action={download}
      onRefresh={query.refetch}
      footer={found && (isPendingRetry(found) || wasMailed(found)) && <NextSteps payment={found} />}
    >
      <PaymentQueryView query={query}>
        {(payment) =>
          detail && (
            <>
              <Summary payment={payment} detail={detail} />
              <PaymentStatusMessage payment={payment} />
              {detail.paymentStatus === 'Returned' && <PaymentOverdueBlock />}
              <Box>
                {detail.paymentStatus === 'Processing' && (
                  <PendingPaymentBanner amount={payment.amount} portalUrl={payment.recipientName} />
                )}
                <SummaryList size="small" items={paymentLines(payment)} />
              </Box>
              {isLivblePayment(payment) && <Installments payment={payment} />}
              {/* The timeline would push the buttons below it away from under the finger. */}
              {fetched.isLoading && <LoadingRows count={2} />}
              {!isWaiting && (
                <>
                  {fetched.isError && !fetched.currentData && (
                    <ErrorState title="We couldn’t load the timeline" onRetry={fetched.refetch} error={fetched.error} />
                  )}
                  {detail.paymentProgress.length > 0 && (
                    <PaymentDetailBlock title="Timeline">
                      <PaymentTimeline steps={detail.paymentProgress} />
                    </PaymentDetailBlock>
                  )}
                  {cancellation.length > 0 && (
                    <Box gap="between-sm">
                      <SectionHeading title="Cancellation" />
                      <SummaryList size="small" items={cancellation} />
                    </Box>
                  )}
                  {/* A landlord may say that it never came, whatever the status here. */}
                  <HelpRow subject="payment" />
                  <PaymentActions payment={payment} />
                </>
              )}
            </>
          )
        }
      </PaymentQueryView>
    </Page>
  );
}

const styles = StyleSheet.create({ title: { flexShrink: 1 }, posting: { textAlign: 'right' } });
