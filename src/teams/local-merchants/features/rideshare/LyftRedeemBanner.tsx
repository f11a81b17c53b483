import { LyftLogo } from '@app/teams/local-merchants/features/ride-booking/chrome/partner';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { StyleSheet, View } from 'react-native';
import { useRideshareTabData } from './content';
import { ClickEventName, redeemBannerEvents } from './events';
import { RideshareSheet } from './RideshareSheet';
import { useLyftRedeemCash, useOpenLyftLinking } from './use-lyft-link';

/** Invites members with points to turn them into Lyft Cash. */
export default function LyftRedeemBanner() {
  const content = useRideshareTabData();
  const tab = content.data?.rideshareTab;
  const openLinking = useOpenLyftLinking();
  const { points, hasFailed, isLoading, ...cash } = useLyftRedeemCash({ onNeedsLink: openLinking });
  // Holds the banner's place: the button that calls a car stands below it.
  const isWaiting = useBriefWait(content.loading || isLoading);
  if (isWaiting) return <LoadingRowGroup count={1} />;
  if (!tab?.lyftBannerTitle || points <= 0 || hasFailed) return null;

  function press() {
    redeemBannerEvents.click(ClickEventName.BannerPressed);
    void cash.handleRedeemCashPress();
  }
  return (
    <View>
      <RowGroup>
        <ItemRow
          leading={
            <View style={styles.logo}>
              <LyftLogo size={20} />
            </View>
          }
          title={tab.lyftBannerTitle}
          note={tab.lyftBannerSubtitle}
          trailing={<Caret />}
          // Not gone while the link is read again, for the same reason.
          isDisabled={!cash.shouldShowRedeemCash}
          onPress={press}
        />
      </RowGroup>
      <RideshareSheet />
    </View>
  );
}

const styles = StyleSheet.create({ logo: { width: 40, alignItems: 'center', justifyContent: 'center' } });
