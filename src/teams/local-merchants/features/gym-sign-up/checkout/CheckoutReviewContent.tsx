import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ConfirmButton, ReviewPage, ReviewTotal } from '@kit/screen/ReviewPage';
import type { ReactNode } from 'react';

interface Props {
  title: string;
  totalLabel: string;
  /** Formatted. Undefined while the price loads. */
  total?: string;
  /** "Join for $250.00". */
  confirmLabel: string;
  /** Why nothing was sent. The fields that it is about may be out of sight. */
  error?: string;
  /** Takes the button's place when the same order can't succeed any more. */
  recovery?: { label: string; onPress: () => void };
  /** The order is being sent, or what the member would else be asked for is still loading. */
  isBusy: boolean;
  onConfirm: () => void;
  onBack: () => void;
  children: ReactNode;
}

/** The review of a gym membership or a treatment, with the one button that commits to what it says. */
export function CheckoutReviewContent({
  title,
  totalLabel,
  total,
  confirmLabel,
  error,
  recovery,
  isBusy,
  onConfirm,
  onBack,
  children,
}: Props) {
  const confirm = recovery ? (
    <>
      <ErrorText>{error}</ErrorText>
      <Button content={recovery.label} size="large" behavior="fill" onPress={recovery.onPress} />
    </>
  ) : (
    <ConfirmButton content={confirmLabel} isLoading={isBusy || total === undefined} error={error} onPress={onConfirm} />
  );
  return (
    <ReviewPage
      title={title}
      onLeave={onBack}
      total={<ReviewTotal label={totalLabel} amount={total} />}
      confirm={confirm}
    >
      {children}
    </ReviewPage>
  );
}
