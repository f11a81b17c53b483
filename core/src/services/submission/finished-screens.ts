import { on } from '@core/services/events/event-bus';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { OpenAttempt } from './types';

/** A screen on which a submission went through. */
interface FinishedScreen extends Pick<OpenAttempt, 'name' | 'summary' | 'screenKey'> {
  /** The member has left it. The browser's Back and Forward reopen it as it was before the press. */
  wasLeft: boolean;
}

let finished: FinishedScreen[] = [];

/** What went through while the member was on another screen. Each has the key of a screen that may submit it once more. */
let doneElsewhere: OpenAttempt[] = [];

const rootRoutes = () => (navigationRef.isReady() ? (navigationRef.getRootState()?.routes ?? []) : []);

/** The open screen; one that holds the steps of a whole flow counts as one. None for the home tabs, which never end. */
export function getScreenKey(): string | undefined {
  const screen = rootRoutes().at(-1);
  return screen?.name === 'HomeTabs' ? undefined : screen?.key;
}

function markLeft() {
  const open = new Set<string | undefined>(rootRoutes().map(({ key }) => key));
  for (const screen of finished) screen.wasLeft ||= !open.has(screen.screenKey);
}

/** The attempt went through, so the screen that it was pressed on has done its work. */
export function finishScreen(attempt: OpenAttempt) {
  const { name, summary, screenKey } = attempt;
  if (!screenKey) return;
  finished.push({ name, summary, screenKey, wasLeft: false });
  markLeft();
  // Under another screen, it may still show the form when the member returns.
  if (getScreenKey() !== screenKey) doneElsewhere.push(attempt);
  // The root navigator forgets its listeners when it is mounted anew.
  navigationRef.removeListener('state', markLeft);
  navigationRef.addListener('state', markLeft);
}

/**
 * Whoever left the screen during the request may have opened the same checkout anew, and would pay there once more. It may
 * lie under others by now, such as the form for a new card.
 */
export function finishElsewhere(attempt: OpenAttempt) {
  if (getScreenKey() === attempt.screenKey) return;
  const others = rootRoutes().filter(({ name, key }) => name !== 'HomeTabs' && key !== attempt.screenKey);
  doneElsewhere.push(...others.map(({ key }) => ({ ...attempt, screenKey: key })));
}

/**
 * What went through from another screen while this one was open. The same order may have other content by now, such as a
 * new fare or fewer points, so the member is told whatever they press. It is returned once: the next press is meant.
 */
export function takeFinishedElsewhere(name: string, screenKey: string | undefined): OpenAttempt | undefined {
  const found = doneElsewhere.find((attempt) => attempt.name === name && attempt.screenKey === screenKey);
  doneElsewhere = doneElsewhere.filter((attempt) => attempt !== found);
  return found;
}

/** What went through before on this screen. */
export const findFinished = ({ name, screenKey }: Pick<OpenAttempt, 'name' | 'screenKey'>) =>
  finished.find((screen) => screen.wasLeft && screen.name === name && screen.screenKey === screenKey);

/** Call when the member starts over on a screen: what they submit next is meant. */
export function forgetFinished(name: string) {
  finished = finished.filter((screen) => screen.name !== name);
  doneElsewhere = doneElsewhere.filter((attempt) => attempt.name !== name);
}

on('onSessionEnded', () => {
  finished = [];
  doneElsewhere = [];
});
