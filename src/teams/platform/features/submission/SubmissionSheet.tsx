import { refreshPayment } from '@app/shared/wallet/use-card-choice';
import { refreshPointsRates } from '@core/features/loyalty/conversion';
import { findStore } from '@core/features/store/current-store';
import { on } from '@core/services/events/event-bus';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import { READING_MS } from '@core/services/submission/announcements';
import { answerPrompt, type SubmissionPrompt } from '@core/services/submission/prompts';
import { Button } from '@kit/controls/buttons/Button';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { toastPresenter } from '@kit/toasts/presenter';
import { Heading, Paragraph } from '@kit/typography/families';
import { useEffect } from 'react';
import { getPromptTexts } from './texts';

interface Props {
  /** Stays set while the sheet animates out. */
  prompt: SubmissionPrompt;
  isShown: boolean;
}

// This module loads with the first screen that can submit.
on('onSubmissionStarted', () => toastPresenter.dismissFailures(READING_MS));

// What should have paid may have been replaced, removed or spent on another device, or points are worth something else by
// now.
on('onSubmissionRefused', () => {
  const store = findStore();
  store?.dispatch(refreshPayment());
  store?.dispatch(refreshPointsRates());
});

const BUTTON = { size: 'large', behavior: 'fill' } as const;

const dismiss = () => answerPrompt(false);

export function SubmissionSheet({ prompt, isShown }: Props) {
  const { title, body } = getPromptTexts(prompt);
  const isQuestion = prompt.kind === 'earlier-open';

  // "Continue" must not send an order whose screen the member has left.
  useEffect(
    () => (isShown && isQuestion ? navigationRef.addListener('state', dismiss) : undefined),
    [isShown, isQuestion],
  );

  return (
    <SheetDialog show={isShown} close={dismiss} accessibilityLabel={title} testID="submission-sheet">
      <Box gap="between-2xl" pt="padding-4xl">
        <Box gap="between-xs">
          <Heading.Md>{title}</Heading.Md>
          <Paragraph.Md color="element/foreground/content/on-surface-alternate">{body}</Paragraph.Md>
        </Box>
        <Box gap="between-sm">
          <Button {...BUTTON} content={isQuestion ? 'Not now' : 'Got it'} onPress={dismiss} />
          {isQuestion && (
            <Button {...BUTTON} content="Continue anyway" treatment="ghost" onPress={() => answerPrompt(true)} />
          )}
        </Box>
      </Box>
    </SheetDialog>
  );
}
