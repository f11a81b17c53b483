import { announceOpenAttempts, leaveAnnounced, type ResolvedAttempt } from '@core/services/submission/look-up';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { useAppState } from '@core/services/utilities/use-app-state';
import { Box } from '@kit/styles/Box';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getNoticeTexts, type NoticeTexts } from './texts';

const POLL_MS = 4000;

const BACKGROUNDS = {
  open: 'validation/background/warning-container',
  accepted: 'validation/background/success-container',
  refused: 'validation/background/warning-container',
  canceled: 'validation/background/warning-container',
} as const;

interface Props<Answer> extends NoticeTexts {
  submission: LookUpOptions<Answer>;
  /** The member left before anything was ordered, so there is nothing to tell. */
  isAbandoned?: (answer: Answer) => boolean;
}

/**
 * Polls open attempts while the screen is visible; resolved ones are kept until the member presses again or leaves the
 * screen. Callers don't unmount the notice during a submission: the press would then repeat what the notice has just
 * called successful, without asking.
 */
function usePolledAttempts<Answer>({ submission, isAbandoned }: Omit<Props<Answer>, keyof NoticeTexts>) {
  const { openAttempts, isOutcomeProven, isSubmitting } = useSubmissionStatus(submission.name);
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const [resolved, setResolved] = useState<ResolvedAttempt<Answer>[]>([]);
  if ((!isFocused || isSubmitting) && resolved.length > 0) setResolved([]);

  const wasDrawn = useRef(false);
  useEffect(() => {
    if (!isFocused) return undefined;
    return () => leaveAnnounced(submission.name, wasDrawn.current);
  }, [isFocused, submission.name]);
  // After the effect above, which still needs to know when the notice goes away.
  useEffect(() => {
    wasDrawn.current = resolved.length > 0;
  }, [resolved.length]);

  const poll = useEffectEvent(async (isShown: () => boolean) => {
    // The navigation knows of a member's leaving before this component is drawn anew.
    const found = (await announceOpenAttempts(submission, () => isShown() && navigation.isFocused()))
      .filter(({ answer }) => answer === undefined || !isAbandoned?.(answer))
      // The member has been told of the refusal. Only that it went through all the same would be news.
      .filter(({ attempt, verdict }) => !attempt.wasRefused || verdict !== 'refused');
    if (found.length > 0) setResolved((known) => [...known, ...found]);
  });
  const shouldPoll = isFocused && isAppFocused && !isSubmitting && !isOutcomeProven;
  useEffect(() => {
    if (!shouldPoll) return;
    let isShown = true;
    const pollNow = () => void poll(() => isShown);
    pollNow();
    const timer = setInterval(pollNow, POLL_MS);
    return () => {
      isShown = false;
      clearInterval(timer);
    };
  }, [shouldPoll]);

  // A request that is still running is no cause for a warning.
  if (isSubmitting) return [];
  // By key: two overlapping polls can resolve the same attempt.
  const entries = [
    ...resolved.map(({ attempt, verdict }) => ({ attempt, state: verdict })),
    ...openAttempts.map((attempt) => ({ attempt, state: 'open' as const })),
  ];
  return [...new Map(entries.map((entry) => [entry.attempt.idempotencyKey, entry])).values()];
}

/**
 * The notice as an element, for a screen that shows it in another place once its content changes: a new
 * `OpenAttemptNotice` there wouldn't know what the earlier one found out.
 */
export function useOpenAttemptNotice<Answer>({ submission, isAbandoned, ...texts }: Props<Answer>) {
  return usePolledAttempts({ submission, isAbandoned }).map(({ attempt, state }) => {
    const { title, body } = getNoticeTexts(state, texts);
    return (
      <Box
        key={attempt.idempotencyKey}
        role="alert"
        bg={BACKGROUNDS[state]}
        radius="radius-lg"
        p="padding-3xl"
        gap="between-2xs"
      >
        <Heading.Xxs>{title}</Heading.Xxs>
        {attempt.summary ? <Label.Sm>{attempt.summary}</Label.Sm> : null}
        <Paragraph.Sm>{body}</Paragraph.Sm>
      </Box>
    );
  });
}

/** For a feature's main screen: says that an attempt is open, also after a reload, and then how it ended. */
export const OpenAttemptNotice = <Answer,>(props: Props<Answer>) => useOpenAttemptNotice(props);
