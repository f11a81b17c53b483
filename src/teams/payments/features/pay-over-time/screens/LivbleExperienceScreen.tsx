import { useAppDispatch } from '@core/features/store/hooks';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { livbleKit } from '@platform/livble';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigateAndResetToPaymentConfirmation } from '../../pay-rent/submission/leave-checkout';
import { takeLaunch } from '../livble/launch';
import { createLivbleSession } from '../livble/session';
import { sendSettlement } from '../livble/settlements';
import { payOverTimeApi } from '../requests';

/** Hosts Livble's own screens. Without a session that the app has just started, it goes back. */
export default function LivbleExperienceScreen() {
  const dispatch = useAppDispatch();
  const goBack = useNavigationGoBack();
  const { navigateTo } = useZelkNavigation();

  const open = useEffectEvent((signal: AbortSignal) => {
    const launch = takeLaunch();
    if (!launch) return goBack();
    let isSettlementOpen = false;
    function leave() {
      dispatch(payOverTimeApi.util.invalidateTags([ZelkApiSliceTags.LIVBLE_ACCOUNT]));
      if (signal.aborted) return;
      // The checkout would invite a second payment; the rent tab says that this one is being confirmed.
      if (isSettlementOpen) navigateTo('RentHome');
      else goBack();
    }
    const handleEvent = createLivbleSession(launch.livbleSessionId, {
      sendBatch: (batch) => void dispatch(payOverTimeApi.endpoints.postLivbleSessionEvents.initiate(batch)),
      sendSettlement,
      onExperienceClosed: leave,
      onPaymentSuccess: () =>
        navigateAndResetToPaymentConfirmation({
          netPaymentAmount: 0,
          paymentAmount: launch.settings.balance / 100,
          paymentOption: 'livble',
        }),
      onError(_, source) {
        if (source === 'settlement') {
          isSettlementOpen = true;
          return;
        }
        showErrorBanner('Livble ran into a problem. Please try again.');
        leave();
      },
    });
    void livbleKit.openExperience(launch.settings, handleEvent, signal);
  });
  useEffect(() => {
    const visit = new AbortController();
    open(visit.signal);
    return () => visit.abort();
  }, []);

  return (
    <Page title="Livble">
      <View style={styles.loader}>
        <LoaderTripleDot color="element/foreground/content/on-surface" size="large" />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ loader: { alignItems: 'center', paddingVertical: 96 } });
