import { on } from '@core/services/events/event-bus';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import type { OpenAttempt } from './types';

/** A screen on which a submission went through. */
interface FinishedScreen extends Pick<OpenAttempt, 'name' | 'summary' | 'screenKey'> {
  /** The member has left it. The browser's Back and Forward reopen it as it was before the press. */
  wasLeft: boolean;
  /** It is done with this content alone. */
  contentHash?: string;
}

let finished: FinishedScreen[] = [];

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
export function finishScreen({ name, summary, screenKey }: OpenAttempt) {
  if (!screenKey) return;
  finished.push({ name, summary, screenKey, wasLeft: getScreenKey() !== screenKey });
  // The root navigator forgets its listeners when it is mounted anew.
  navigationRef.removeListener('state', markLeft);
  navigationRef.addListener('state', markLeft);
}

/** Whoever left the screen during the request may have opened the same checkout anew, and would pay there once more. */
export function finishOpenedAnew({ name, summary, screenKey, contentHash }: OpenAttempt) {
  const openKey = getScreenKey();
  if (!openKey || openKey === screenKey) return;
  finished.push({ name, summary, screenKey: openKey, contentHash, wasLeft: true });
}

/** What went through before on this screen, or while it was open. */
export const findFinished = ({
  name,
  screenKey,
  contentHash,
}: Pick<OpenAttempt, 'name' | 'screenKey' | 'contentHash'>) =>
  finished.find(
    (screen) =>
      screen.wasLeft &&
      screen.name === name &&
      screen.screenKey === screenKey &&
      (screen.contentHash ?? contentHash) === contentHash,
  );

/** Call when the member starts over on a screen: what they submit next is meant. */
export function forgetFinished(name: string) {
  finished = finished.filter((screen) => screen.name !== name);
}

on('onSessionEnded', () => {
  finished = [];
});
