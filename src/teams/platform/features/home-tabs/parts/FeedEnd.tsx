import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { JoinAmbrelCard } from '@app/teams/brand-marketing/features/circle/parts/JoinAmbrelCard';
import { VelloraCountdownTile } from '@app/teams/brand-marketing/features/member-day/VelloraCountdownTile';
import PlxPlacementWidgets from '@app/teams/member-rewards/features/placements/widgets/PlxPlacementWidgets';
import PlxZelkCardOffer from '@app/teams/member-rewards/features/placements/widgets/PlxZelkCardOffer';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';

/** The fixed widgets below the placements of For you, and the footnotes. */
export default function FeedEnd() {
  return (
    <>
      <VelloraCountdownTile />
      <PlxZelkCardOffer />
      <JoinAmbrelCard />
      <View style={styles.bleed}>
        <PlxPlacementWidgets />
      </View>
      <PLXDisclaimers />
    </>
  );
}

const styles = StyleSheet.create({
  bleed: { marginHorizontal: -LAYOUT.body['margin-standard'] },
});
