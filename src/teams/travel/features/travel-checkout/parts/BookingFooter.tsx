import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import type { ComponentProps } from 'react';

interface Step {
  content: string;
  onPress: () => void;
}

interface Props extends ComponentProps<typeof ConfirmButton> {
  /** Why this offer can't be booked any more. */
  goneMessage?: string;
  chooseAnother: Step;
  /** What has to be filled in first. */
  nextStep?: Step;
}

/** What can't be booked any more, and the way to something else. */
export const GoneFooter = ({ message, chooseAnother }: { message: string; chooseAnother: Step }) => (
  <>
    <ErrorText>{message}</ErrorText>
    <Button {...chooseAnother} size="large" behavior="fill" />
  </>
);

/** The one button that a checkout offers: to another offer, to what is missing, or to book. */
export function BookingFooter({ goneMessage, chooseAnother, nextStep, ...confirm }: Props) {
  if (goneMessage) return <GoneFooter message={goneMessage} chooseAnother={chooseAnother} />;
  if (nextStep) return <Button {...nextStep} size="large" behavior="fill" />;
  return <ConfirmButton {...confirm} />;
}
