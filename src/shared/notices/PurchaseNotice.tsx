import { OpenAttemptNotice } from '@app/teams/platform/features/submission/OpenAttemptNotice';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { Button } from '@kit/controls/buttons/Button';
import { useIsFocused } from '@react-navigation/native';
import { type ComponentProps, useState } from 'react';

interface Props<Answer> extends ComponentProps<typeof OpenAttemptNotice<Answer>> {
  /** Leads to what was bought. */
  action: { label: string; onPress: (answer: Answer) => void };
}

/** Says what became of a purchase whose outcome got lost, and leads to what it bought. */
export function PurchaseNotice<Answer>({ submission, action, ...texts }: Props<Answer>) {
  const isFocused = useIsFocused();
  const { isSubmitting } = useSubmissionStatus(submission.name);
  const [found, setFound] = useState<{ answer: Answer }>();
  // The notice goes away with the screen and with the next press, too.
  if ((!isFocused || isSubmitting) && found) setFound(undefined);
  return (
    <>
      <OpenAttemptNotice
        {...texts}
        submission={{
          ...submission,
          onAccepted(answer, attempt) {
            if (answer !== undefined) setFound({ answer });
            return submission.onAccepted?.(answer, attempt);
          },
        }}
      />
      {found && (
        <Button content={action.label} color="secondary" behavior="fill" onPress={() => action.onPress(found.answer)} />
      )}
    </>
  );
}
