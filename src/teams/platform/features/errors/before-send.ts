/*
 * Prepares a crash report in a fixed order: filter decides whether it goes out, describe adds
 * tags, grouping and a normalised transaction, and the traces and texts are cleaned last. The
 * event is changed in place, so a step that throws leaves the work of the earlier ones on it. A
 * null result drops the report.
 */
import type { CrashEvent, CrashEventHint } from '@platform/crash-reporting/types';
import { scrubEmailFromEvent, withoutTexts } from './email-scrubbing';
import {
  isApiOrigin,
  isFatalEvent,
  isNativeHttpCapture,
  isPartialAppHang,
  saysNothing,
  shouldDropAsNoise,
} from './event-filter';
import { errorChain, getErrorType } from './failure-class';
import { createFingerprint } from './fingerprint';
import { normalizeTransaction } from './path-normalisation';
import { type CurrentRouteReader, currentScreen, teamFromError, teamFromScreen } from './screen-teams';
import { cleanTraces } from './trace-cleaning';

interface Surroundings {
  appState: () => unknown;
  networkType: () => string | undefined;
}

/** A step that may fail alone, without taking the report with it. */
function attempt(step: () => void) {
  try {
    step();
  } catch {
    // The report is still worth sending.
  }
}

const isDropped = (event: CrashEvent, failure: unknown) =>
  isPartialAppHang(event) || isNativeHttpCapture(event) || shouldDropAsNoise(event, failure);

function describe(event: CrashEvent, failure: unknown, navigation: CurrentRouteReader, around: Surroundings) {
  const tags = event.tags ?? {};
  event.tags = tags;
  if (failure !== undefined && failure !== null) tags.error_chain = errorChain(failure);
  // The owner of the screen wins; the stack is asked only when no team is found that way and the
  // failure is an Error.
  const team = teamFromScreen(navigation) ?? (failure instanceof Error ? teamFromError(failure) : undefined);
  if (team) tags.team = team;
  const screen = currentScreen(navigation);
  // A screen tag already on the report is kept, whereas a team found above replaces the old one.
  if (screen && !tags.screen) tags.screen = screen;
  const appState = around.appState();
  if (typeof appState === 'string') tags.app_state = appState;
  const network = around.networkType();
  if (network) tags.network_type = network;
  // Has to follow the team tag, which createFingerprint reads for thrown plain objects.
  attempt(() => {
    const fingerprint = createFingerprint(event, failure);
    if (fingerprint) event.fingerprint = fingerprint;
  });
  if (event.transaction) event.transaction = normalizeTransaction(event.transaction);
}

function filter(event: CrashEvent, hint: CrashEventHint, navigation: CurrentRouteReader, around: Surroundings) {
  const failure = hint?.originalException;
  event.tags ??= {};
  // A truthy sentryTrack lets a report past the noise and API checks, but not past saysNothing.
  const isTracked = Boolean(event.tags.sentryTrack);
  if (saysNothing(event)) return null;
  if (!isTracked && isDropped(event, failure)) return null;
  event.tags.error_type = getErrorType(failure);
  if (!isTracked && isApiOrigin(event, failure)) return null;
  describe(event, failure, navigation, around);
  if (!isFatalEvent(event) && hint) hint.attachments = [];
  return event;
}

/** Every report passes here on its way out: dropped when it says nothing new, else named, grouped and cleaned. */
export function createSentryBeforeSendHandler(navigation: CurrentRouteReader, around: Surroundings) {
  return function beforeSend(event: CrashEvent, hint: CrashEventHint): CrashEvent | null {
    // Starts as the event itself, so a throw in filter still leaves something to send.
    let outgoing: CrashEvent | null = event;
    try {
      outgoing = filter(event, hint, navigation, around);
    } catch {
      // Sent as far as it was described.
    }
    if (!outgoing) return null;
    // Cleaned last, when every text is in place, and whatever became of the steps above.
    try {
      cleanTraces(outgoing);
      scrubEmailFromEvent(outgoing);
      return outgoing;
    } catch {
      // The texts may be only half cleaned at this point, so the report is rebuilt from its ids,
      // level, exception types and mechanisms.
      return withoutTexts(outgoing);
    }
  };
}
