import { useLoanAutopay } from '@core/features/mortgage/autopay';
import { useCancelMortgageAutopayMutation } from '@core/features/mortgage/requests';
import { useUpcomingPayments } from '@core/features/mortgage/use-upcoming-payments';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { InnMortgageEvents } from '../events';
import { cancelAutopaySubmission } from '../submissions';
import { useCancellation } from '../use-cancellation';
import { useLoanId } from '../use-loan';
import { MessageContent } from './MessageSheet';

const ERROR_TITLES = {
  cancel: 'We had trouble turning off autopay',
  create: 'We couldn’t set up autopay',
  update: 'We couldn’t update autopay',
};

interface ErrorProps {
  errorMessage?: string;
  isLoading?: boolean;
  onClose: () => void;
  onRetry: () => void;
}

export const AutopayErrorContent = ({
  action,
  errorMessage,
  isLoading,
  onClose,
  onRetry,
}: ErrorProps & { action: keyof typeof ERROR_TITLES }) => (
  <MessageContent
    role="status"
    title={ERROR_TITLES[action]}
    text={errorMessage || 'Please try again.'}
    actions={[
      { label: 'Try again', isLoading, onPress: onRetry },
      { label: 'Close', isSecondary: true, onPress: onClose },
    ]}
  />
);

const CancelAutopayErrorContent = (props: ErrorProps) => <AutopayErrorContent {...props} action="cancel" />;

const CancelAutopayMessageContent = ({
  isLoading,
  onCancel,
  onConfirm,
}: {
  isLoading: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}) => (
  <MessageContent
    title="Are you sure you want to turn off autopay?"
    text="You'll need to remember to make each payment going forward."
    actions={[
      { label: 'No, continue editing', isSecondary: true, isDisabled: isLoading, onPress: onCancel },
      { label: 'Yes, turn off autopay', isLoading, onPress: onConfirm },
    ]}
  />
);

function CancelAutopaySuccessContent({ onClose }: { onClose: () => void }) {
  const { isFetching } = useUpcomingPayments(useLoanId());
  return (
    <MessageContent
      role="status"
      title="Autopay is off"
      text="Payments that have already started will still go through."
      // Behind the sheet, its next payment is listed until the list has been read again.
      actions={[{ label: 'Done', isLoading: isFetching, onPress: onClose }]}
    />
  );
}

interface Props {
  show: boolean;
  onClose: () => void;
  /** Called after `onClose`, once the member has seen the confirmation. */
  onTurnedOff?: () => void;
}

/** Turns the loan's autopay off. */
export default function AutopayMessageSheets({ show, onClose, onTurnedOff }: Props) {
  const loanId = useLoanId();
  const { autopay } = useLoanAutopay({ loanId });
  const [cancelAutopay] = useCancelMortgageAutopayMutation();
  const { isDone, errorMessage, isSubmitting, confirm, finish } = useCancellation(
    {
      ...cancelAutopaySubmission(autopay?.autopaymentConfig?.id ?? loanId),
      send: (_, { headers }) => cancelAutopay({ loanId, headers }).unwrap(),
    },
    { loanId, clickCode: InnMortgageEvents.CLICK_CANCEL_AUTOPAY, errorCode: InnMortgageEvents.CANCEL_AUTOPAY_FAILED },
  );
  function close() {
    onClose();
    if (isDone) onTurnedOff?.();
    else finish();
  }
  return (
    <SheetDialog show={show} close={close} accessibilityLabel="Turn off autopay">
      {isDone && <CancelAutopaySuccessContent onClose={close} />}
      {errorMessage && (
        <CancelAutopayErrorContent
          errorMessage={errorMessage}
          isLoading={isSubmitting}
          onClose={close}
          onRetry={confirm}
        />
      )}
      {!isDone && !errorMessage && (
        <CancelAutopayMessageContent isLoading={isSubmitting} onCancel={close} onConfirm={confirm} />
      )}
    </SheetDialog>
  );
}
