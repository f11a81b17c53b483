import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import type { PaymentHome } from '@core/features/bill-pay/types';
import { useCurrentPaymentHome } from '@core/features/bill-pay/use-current-payment-home';
import { displayStatusOf } from '@core/features/payment-history/status';
import { usePaymentRTKQ } from '@core/features/payment-history/use-payment-rtkq';
import { requireHomeOnScreen } from '@core/features/residence/recheck-home';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ErrorText } from '@kit/screen/ErrorText';
import { type ReactNode, useState } from 'react';
import {
  type ContentProps,
  ContentState,
  EmptyState,
  ErrorState,
  PaymentBlockContainer,
  PaymentBlockLoader,
  PaymentNotice,
} from './block-states';
import { PaymentSettingsOon } from './PaymentSettingsOon';
import { findNoticedPayment, getPaymentNotificationConfig, noticeTimeOf, shouldShowPayment } from './rules';
import { DISCONNECT_TEXTS } from './texts';

function LatestPaymentNotice({ kind, payee }: Pick<Props, 'kind' | 'payee'>) {
  const { navigateTo } = useZelkNavigation();
  const payment = findNoticedPayment(usePaymentRTKQ().paymentHistoryData, kind, payee);
  const status = payment && displayStatusOf(payment);
  const time = payment && noticeTimeOf(payment);
  const isShown = useClock(() => Boolean(time && shouldShowPayment(status, time)));
  if (!payment || !isShown) return null;
  const onPress = () => navigateTo('PaymentInformation', { paymentId: payment.id });
  const config = getPaymentNotificationConfig({ payment: { ...payment, status }, kind, onPress });
  return config && <PaymentNotice config={config} />;
}

interface OptionsProps {
  kind: PaymentHome;
  show: boolean;
  onClose: () => void;
  disconnect: () => Promise<unknown>;
}

/** Mounted only while its sheet is open, so an error is gone when the member asks again. */
function DisconnectButton({ disconnect, onClose }: Pick<OptionsProps, 'disconnect' | 'onClose'>) {
  const { isRunning, error, run } = useInlineTask('We couldn’t disconnect this. Please try again.');
  return (
    <>
      <ErrorText>{error}</ErrorText>
      <Button
        content="Yes, disconnect"
        color="destructive"
        size="large"
        behavior="fill"
        isLoading={isRunning}
        onPress={() => void run(() => disconnect().then(onClose))}
      />
    </>
  );
}

const PaymentOptionsSheet = ({ kind, show, ...options }: OptionsProps) => (
  <TitledDialog
    show={show}
    onClose={options.onClose}
    title="Disconnect this way to pay?"
    text={DISCONNECT_TEXTS[kind]}
    closeLabel="Keep it"
  >
    <DisconnectButton {...options} />
  </TitledDialog>
);

interface Props extends ContentProps {
  kind: PaymentHome;
  /** Narrows the notice to one recipient's payments. */
  payee?: string;
  /** Off where the same recipient is also paid for something else, and no payment says which it was for. */
  hasNotice?: boolean;
  isLoading?: boolean;
  error?: string;
  emptyMessage?: string;
  onRetry?: () => unknown;
  /** Runs first when the member disconnects, and rejects to stop it. "keep" leaves the kind on the home. */
  onBeforeDisconnect?: () => Promise<'keep' | undefined>;
  /** Setting rows of this kind, above the home's own. */
  settings?: ReactNode;
}

/** The frame of one way to pay. Loading wins over an error, and an error over the empty state. */
export function PaymentBlock(props: Props) {
  const {
    kind,
    payee,
    hasNotice = true,
    isLoading,
    error,
    emptyMessage,
    onRetry,
    onBeforeDisconnect,
    settings,
    ...content
  } = props;
  const { deletePaymentMethod, paysLender } = useCurrentPaymentHome();
  const { navigateTo } = useZelkNavigation();
  const [isAsking, setIsAsking] = useState(false);
  const actions = { onRetry, onDisconnect: () => setIsAsking(true) };

  async function disconnect() {
    // What is left behind, such as an autopay, is looked up first, at the home that the service holds.
    await requireHomeOnScreen();
    if ((await onBeforeDisconnect?.()) !== 'keep') await deletePaymentMethod(kind);
  }

  function state() {
    if (isLoading) return <PaymentBlockLoader />;
    if (error) return <ErrorState error={error} {...actions} />;
    if (emptyMessage) return <EmptyState emptyMessage={emptyMessage} {...actions} />;
    const trailing = (
      <ButtonIcon
        icon="trash-regular"
        treatment="ghost"
        color="harmony"
        size="small"
        accessibilityLabel="Disconnect"
        onPress={actions.onDisconnect}
      />
    );
    const otherWays = paysLender ? 'BillPayMortgageOption' : 'BillPayRentOption';
    const payAnotherWay = kind === 'RPPS' ? undefined : () => navigateTo(otherWays);
    return (
      <ContentState
        onPayAnotherWay={payAnotherWay}
        {...content}
        headerConfig={content.headerConfig && { ...content.headerConfig, trailing }}
      />
    );
  }

  return (
    <>
      <PaymentBlockContainer>
        {hasNotice && <LatestPaymentNotice kind={kind} payee={payee} />}
        {state()}
        <PaymentSettingsOon>{settings}</PaymentSettingsOon>
      </PaymentBlockContainer>
      <PaymentOptionsSheet kind={kind} show={isAsking} onClose={() => setIsAsking(false)} disconnect={disconnect} />
    </>
  );
}
