import { PartnerSheet } from '@app/teams/consumer/features/wallet/parts/PartnerSheet';
import { NavigationContent } from '@app/teams/platform/features/home-tabs/NavigationContent';
import OverTheAirUpdates from '@app/teams/platform/features/updates/OverTheAirUpdates';
import { HeldRequestGate } from '@app/teams/platform/features/verification/HeldRequestGate';
import { timeService } from '@core/services/time/time-service';
import { ToastHost } from '@kit/toasts/ToastHost';
import { useEffect } from 'react';
import StartupProfilerOverlay from './StartupProfilerOverlay';

/** What works beside the screens once the app can be used; it comes after the first one. */
export default function AfterStart() {
  useEffect(() => timeService.start(), []);
  return (
    <>
      <NavigationContent />
      <OverTheAirUpdates />
      <HeldRequestGate />
      <PartnerSheet />
      <ToastHost />
      <StartupProfilerOverlay />
    </>
  );
}
