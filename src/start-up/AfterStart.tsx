import { ConciergeKeepAlive } from '@app/teams/platform/features/concierge-host/ConciergeKeepAlive';
import { withErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import { NavigationContent } from '@app/teams/platform/features/home-tabs/NavigationContent';
import { SubmissionHost } from '@app/teams/platform/features/submission/SubmissionHost';
import OverTheAirUpdates from '@app/teams/platform/features/updates/OverTheAirUpdates';
import { HeldRequestGate } from '@app/teams/platform/features/verification/HeldRequestGate';
import { on } from '@core/services/events/event-bus';
import { openExternalLink } from '@core/services/links/open-link';
import { untilLoaded } from '@core/services/navigation/lazy-screen';
import { useOpenSettlements } from '@core/services/submission/open-settlements';
import { timeService } from '@core/services/time/time-service';
import { PressShield } from '@kit/sheets/PressShield';
import { toastPresenter } from '@kit/toasts/presenter';
import { showToast } from '@kit/toasts/show-toast';
import { ToastHost } from '@kit/toasts/ToastHost';
import { partnerQuestions } from '@platform/partner-sheet';
import { lazy, Suspense, useEffect, useState, useSyncExternalStore } from 'react';
import { followTimeZone } from './follow-time-zone';
import { MemberRecords } from './MemberRecords';
import StartupProfilerOverlay from './StartupProfilerOverlay';
import { Takeovers } from './Takeovers';

const PartnerSheet = lazy(
  untilLoaded(async () => ({
    default: (await import('@app/teams/platform/features/partner-sheet/PartnerSheet')).PartnerSheet,
  })),
);

on('onSessionEnded', toastPresenter.endSession);

/** A browser that blocked the page, because it came too long after a press, opens it on the next one. */
on('onLinkFailed', (link) =>
  showToast({
    id: 'link-failed',
    title: 'We couldn’t open the page. Tap to try again.',
    type: 'warning',
    duration: 10_000,
    onPress: () => void openExternalLink(link),
  }),
);

/** Most starts never meet a partner. */
function Partners() {
  const isAsking = useSyncExternalStore(partnerQuestions.subscribe, partnerQuestions.current) !== undefined;
  const [isMet, setMet] = useState(isAsking);
  if (isAsking && !isMet) setMet(true);
  if (!isMet) return null;
  return (
    <Suspense fallback={null}>
      <PartnerSheet />
    </Suspense>
  );
}

const SettlementSender = lazy(
  untilLoaded(() => import('@app/teams/payments/features/pay-over-time/livble/SettlementSender')),
);

/** Livble has charged the member by then, so the service must hear of it wherever they are in the app. */
function Settlements() {
  if (useOpenSettlements().length === 0) return null;
  return (
    <Suspense fallback={null}>
      <SettlementSender />
    </Suspense>
  );
}

const Nothing = () => null;

/** Content and updates come from outside. A fault in them must not take down an app that does without them. */
const Content = withErrorBoundary(NavigationContent, Nothing);
const Concierge = withErrorBoundary(ConciergeKeepAlive, Nothing);
const Takeover = withErrorBoundary(Takeovers, Nothing);
const Updates = withErrorBoundary(OverTheAirUpdates, Nothing);

/** What works beside the screens once the app can be used; it comes after the first one. */
export default function AfterStart() {
  useEffect(() => timeService.start(), []);
  useEffect(followTimeZone, []);
  return (
    <>
      <MemberRecords />
      <Content />
      <Updates />
      <Concierge />
      <Takeover />
      <HeldRequestGate />
      <Partners />
      <SubmissionHost />
      <Settlements />
      <PressShield />
      <ToastHost />
      <StartupProfilerOverlay />
    </>
  );
}
