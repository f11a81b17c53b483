import type { SubmissionPrompt } from '@core/services/submission/prompts';
import type { OpenAttempt } from '@core/services/submission/types';

const withSummary = (noun: string, summary?: string) => (summary ? `${noun} (${summary})` : noun);

const earlierOf = ({ summary }: OpenAttempt) => withSummary('earlier attempt', summary);

const NOT_SENT = 'We haven’t submitted anything new.';

const SAFE_TO_RETRY = 'If you try the same thing again, it will only go through once.';
const CHECK_FIRST = 'Check whether it went through before you try again.';

const andEarlier = (earlier?: OpenAttempt) =>
  earlier ? ` Your ${earlierOf(earlier)} may still have gone through.` : '';

export function getPromptTexts(prompt: SubmissionPrompt): { title: string; body: string } {
  switch (prompt.kind) {
    case 'earlier-open':
      return {
        title: 'An earlier attempt is still pending',
        body: `We don’t know yet if your ${earlierOf(prompt.earlier)} went through. If you continue with ${withSummary('this one', prompt.summary)}, both could go through.`,
      };
    case 'earlier-accepted':
      return {
        title: 'Your earlier attempt went through',
        body: `Your ${earlierOf(prompt.earlier)} was successful. ${NOT_SENT} There’s no need to try again unless you want another one.`,
      };
    case 'earlier-canceled':
      return {
        title: 'Your earlier attempt was canceled',
        body: `Your ${earlierOf(prompt.earlier)} went through at first, but was canceled since. ${NOT_SENT} You can try again.`,
      };
    case 'finished':
      return {
        title: 'You’ve already done this',
        body: `${withSummary('Your request', prompt.summary)} went through. ${NOT_SENT} If you want another one, go back and start over.`,
      };
    case 'check-abandoned':
      return {
        title: 'We couldn’t confirm it’s you',
        body: 'You didn’t finish the identity check, so nothing was booked, charged or canceled.',
      };
    case 'changed':
      return {
        title: 'Something changed',
        body: `${prompt.message} ${NOT_SENT}${andEarlier(prompt.earlier)}`,
      };
    case 'recheck-failed':
      return {
        title: 'We couldn’t confirm the details',
        body: `${NOT_SENT} Check your connection and try again.${andEarlier(prompt.earlier)}`,
      };
    case 'unknown':
      return {
        title: 'This may still be going through',
        body: `We didn’t get a response to ${withSummary('your request', prompt.summary)}. ${prompt.hasNoKey ? CHECK_FIRST : SAFE_TO_RETRY}`,
      };
  }
}

export interface NoticeTexts {
  /** What is submitted: "payment", "transfer", "booking". */
  noun: string;
  /** Where the member can check: "Check your payment history before you pay again." */
  advice: string;
}

export function getNoticeTexts(state: 'open' | 'accepted' | 'refused' | 'canceled', { noun, advice }: NoticeTexts) {
  if (state === 'open') return { title: `Your ${noun} may still be going through`, body: advice };
  if (state === 'accepted') return { title: `Your ${noun} went through`, body: 'There’s no need to try again.' };
  if (state === 'canceled') {
    return { title: `Your ${noun} was canceled`, body: 'It went through at first. You can try again.' };
  }
  return { title: `Your ${noun} didn’t go through`, body: 'You can try again.' };
}
