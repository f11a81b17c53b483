import { announceOnScreen, useAnnouncements } from '@core/services/submission/announcements';
import type { LookUpOptions } from '@core/services/submission/types';
import { useSubmissionStatus } from '@core/services/submission/use-submission';
import { useAppState } from '@core/services/utilities/use-app-state';
import { ScrollUpToContext } from '@kit/screen/scroll-up-to';
import { Box } from '@kit/styles/Box';
import { Heading, Label, Paragraph } from '@kit/typography/families';
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { InSightContext } from './in-sight';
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

/** Looks up open attempts while the screen is visible. What it finds is shown until the member presses again or leaves. */
function usePolledAttempts<Answer>({ submission, isAbandoned }: Omit<Props<Answer>, keyof NoticeTexts>) {
  const { openAttempts, isOutcomeProven, isSubmitting } = useSubmissionStatus(submission.name);
  const announcements = useAnnouncements<Answer>(submission.name);
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { isAppFocused } = useAppState();
  const isInSight = use(InSightContext);

  // The navigation knows of a member's leaving before this component is drawn anew.
  const poll = useEffectEvent((isShown: () => boolean) =>
    announceOnScreen(submission, () => isShown() && navigation.isFocused()),
  );
  const shouldPoll = isInSight && isFocused && isAppFocused && !isSubmitting && !isOutcomeProven;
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
  const news = announcements
    .filter(({ answer }) => answer === undefined || !isAbandoned?.(answer))
    // The member has been told of the refusal, and only that it went through all the same would be news. Or they were told
    // of a success, whose record is gone since they canceled it.
    .filter(({ attempt, verdict, answer }) => {
      const isGone = attempt.wasAnnounced && answer === undefined;
      return verdict !== 'refused' || !(attempt.wasRefused || isGone);
    });
  return [
    ...(isFocused ? news : []).map(({ attempt, verdict }) => ({ attempt, state: verdict })),
    // Whoever may not have read that it went through is told again, also while it is looked up once more.
    ...openAttempts.map((attempt) => ({
      attempt,
      state: attempt.wasAnnounced ? ('accepted' as const) : ('open' as const),
    })),
  ];
}

/** Whoever has pressed a button further down would see nothing of the notice. They are led to it once for each press. */
function useScrollUpToNotice(pressTimes: string) {
  const isFocused = useIsFocused();
  const isInSight = use(InSightContext) && isFocused;
  const notice = useRef<HostInstance>(null);
  const shownTimes = useRef('');
  const scrollUpTo = useEffectEvent(use(ScrollUpToContext));
  useEffect(() => {
    if (!isInSight || !notice.current || shownTimes.current === pressTimes) return;
    shownTimes.current = pressTimes;
    scrollUpTo(notice.current);
  }, [isInSight, pressTimes]);
  return notice;
}

/**
 * For a feature's main screen: says that an attempt is open, also after a reload, and then how it ended. Only what draws
 * the notice looks attempts up: an outcome that was found behind a skeleton would count as read.
 */
export function OpenAttemptNotice<Answer>({ submission, isAbandoned, ...texts }: Props<Answer>) {
  const attempts = usePolledAttempts({ submission, isAbandoned });
  const notice = useScrollUpToNotice(attempts.map(({ attempt }) => attempt.lastSentAt).join());
  return attempts.map(({ attempt, state }) => {
    const { title, body } = getNoticeTexts(state, texts);
    return (
      <Box
        key={attempt.idempotencyKey}
        ref={notice}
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
