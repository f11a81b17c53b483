import { handleError } from '@core/services/errors/handle-error';
import { engagement } from '@platform/analytics';
import { sessionReplay } from '@platform/session-replay';

export { SegmentEvents, SegmentEventType, SegmentScreen, SegmentSection } from './event-types';

type Properties = Record<string, unknown>;

/** Members whose doings are the maker's own automated tests. */
const AUTOMATION_TEST_USERS = process.env.EXPO_PUBLIC_AUTOMATION_TEST_USERS?.split(',') ?? [
  '00000000-0000-4000-8000-0000000000a1',
  '00000000-0000-4000-8000-0000000000a2',
  '00000000-0000-4000-8000-0000000000a3',
];

class AnalyticsContext {
  /** Lasts until logout, whoever is identified in between. */
  skipAnalyticsForTestUser = false;
}

const context = new AnalyticsContext();

export const isAutomationTestUser = (memberId: string): boolean => AUTOMATION_TEST_USERS.includes(memberId);

function isSilenced(memberId: string): boolean {
  if (isAutomationTestUser(memberId)) context.skipAnalyticsForTestUser = true;
  return context.skipAnalyticsForTestUser;
}

/** One named event of the session replay. */
export async function trackEvent(eventName: string, properties?: Properties): Promise<void> {
  if (context.skipAnalyticsForTestUser) return;
  sessionReplay.event(eventName, properties ?? {});
}

export const trackScreen = async (screen: string, metadata?: Properties): Promise<void> =>
  trackEvent('viewed-screen', { screen, metadata });

/** Names the member to the session replay alone. */
export async function alias(memberId: string): Promise<void> {
  if (isSilenced(memberId)) return;
  sessionReplay.identify(memberId);
}

/** Names the member to the service that sends messages, then to the session replay. */
export async function identify(memberId: string, traits?: Properties): Promise<void> {
  if (isSilenced(memberId)) return;
  try {
    engagement.changeUser(memberId);
  } catch (error) {
    handleError({ err: error, tags: { svc: 'BRAZE' } });
  }
  sessionReplay.identify(memberId, traits);
}

/** The analytics side of logging out. */
export async function resetAnalytics(): Promise<void> {
  if (!context.skipAnalyticsForTestUser) await trackEvent('User logged out');
  context.skipAnalyticsForTestUser = false;
  sessionReplay.anonymize();
  engagement.clearUser();
}
