import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { getOpenSettlements } from '@core/services/submission/open-settlements';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { livbleKit } from '@platform/livble';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRentReceipt } from '../../housing-checkout/submission/leave-checkout';
import { useLivblePlan } from '../livble/LivbleServicingBlock';
import { type Launch, takeLaunch } from '../livble/launch';
import { useLivbleSdkEvents } from '../livble/use-livble-sdk-events';
import { PartnerLogo } from '../parts/PartnerLogo';

function Experience({ launch }: { launch: Launch }) {
  const goBack = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();
  const showReceipt = useReceipt();
  const { navigateAndResetToPaymentConfirmation } = useRentReceipt();
  const [visit] = useState(() => new AbortController());
  // Livble doesn't say whether it took the installment before it failed.
  const advice = useLivblePlan() ? 'Check your plan before you pay again.' : 'Please try again.';

  function leave() {
    if (visit.signal.aborted) return;
    // Livble's screens can lie over another page, to which a link has led meanwhile. This one then closes on the way back.
    showReceipt(undefined, () => {
      // The checkout would invite a second payment; the rent tab says that this one is being confirmed.
      if (getOpenSettlements().length > 0) navigateTo('RentHome');
      else goBack();
    });
  }

  const { handleEvent } = useLivbleSdkEvents(launch.livbleSessionId, {
    onExperienceClosed: leave,
    onPaymentSuccess: () =>
      navigateAndResetToPaymentConfirmation({
        netPaymentAmount: 0,
        paymentAmount: launch.settings.balance / 100,
        paymentOption: 'livble',
      }),
    onError(_, source) {
      if (source === 'settlement') return;
      if (getOpenSettlements().length === 0) showErrorBanner(`Livble ran into a problem. ${advice}`);
      leave();
    },
  });

  const open = useEffectEvent(() => void livbleKit.openExperience(launch.settings, handleEvent, visit.signal));
  useEffect(() => {
    open();
    return () => visit.abort();
  }, [visit]);

  return (
    <View style={styles.loader}>
      <PartnerLogo provider="livble" />
      <LoaderTripleDot color="element/foreground/content/on-surface" size="large" />
    </View>
  );
}

/** Hosts Livble's own screens. Without a session that the app has just started, it goes back. */
export default function LivbleExperienceScreen() {
  const goBack = useNavigationGoBack();
  const [launch, setLaunch] = useState<Launch>();
  const start = useEffectEvent(() => {
    const waiting = takeLaunch();
    if (waiting) setLaunch(waiting);
    else goBack();
  });
  useEffect(() => start(), []);
  return <Page title="Livble">{launch && <Experience launch={launch} />}</Page>;
}

const styles = StyleSheet.create({ loader: { alignItems: 'center', gap: 16, paddingVertical: 96 } });
