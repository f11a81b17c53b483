/*
 * Shows what an authorized user brings while a card has none: two copies of the card's art that
 * spread apart, above a list of benefits. The card's rewards and lounge access decide which
 * benefits are listed, and their footnotes are turned into links with the details that are passed
 * in.
 */
import { Entrance } from '@app/teams/consumer/features/card-application/parts/Entrance';
import { CardFace } from '@app/teams/consumer/features/card-selector/parts/CardFace';
import type { AuthorizedUserDetails } from '@core/features/zelk-card/types';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { StyleSheet, View } from 'react-native';
import { EmptyStateBenefitDescription } from './disclosures';

/**
 * The footnote is the marker by which the matching disclosure link is looked up, so it has to
 * agree with the markers in the details.
 */
const REWARDS = {
  icon: 'zelk-points-fill',
  title: 'Earn rewards',
  description: 'They earn Zelk Points and Zelk Cash on every purchase',
  footnote: '1',
};

const BENEFITS = [
  { icon: 'chart-bar-bold', title: 'Track spending', description: 'See their purchases in your account' },
  { icon: 'money-fill', title: 'Set spending limits', description: 'Monthly and per transaction limits' },
];

const PRIORITY_PASS = {
  icon: 'plane-right-bold',
  title: 'Additional Priority Pass',
  description: '1,800+ airport lounges worldwide',
  footnote: '2',
};

interface Props {
  cardArtUrl: string;
  hasPriorityPass: boolean;
  /** The card has housing rewards, which bring no Zelk Cash. */
  isTierCard: boolean;
  authorizedUserDetails?: AuthorizedUserDetails;
}

/**
 * A card with housing rewards keeps the icon, title and footnote of the rewards row and changes
 * its description. The lounge row comes last, if at all. Titles serve as keys, so two benefits
 * can't share one, and whatever a benefit holds besides icon and title goes on to its description.
 */
export const EmptyStateView = ({ cardArtUrl, hasPriorityPass, isTierCard, authorizedUserDetails }: Props) => (
  <>
    <View style={styles.cards}>
      <View style={[styles.card, styles.back]}>
        <Entrance from={{ x: 26, y: 10, degrees: 10 }}>
          <CardFace imageUrl={cardArtUrl} width={105} />
        </Entrance>
      </View>
      <View style={[styles.card, styles.front]}>
        <Entrance delay={300} from={{ x: -26, y: -10, degrees: -6 }}>
          <CardFace imageUrl={cardArtUrl} width={105} />
        </Entrance>
      </View>
    </View>
    <RowGroup>
      {[
        isTierCard ? { ...REWARDS, description: 'They earn Zelk Points on every purchase' } : REWARDS,
        ...BENEFITS,
        ...(hasPriorityPass ? [PRIORITY_PASS] : []),
      ].map(({ icon, title, ...benefit }) => (
        <ItemRow
          key={title}
          icon={icon}
          title={title}
          note={<EmptyStateBenefitDescription {...benefit} authorizedUserDetails={authorizedUserDetails} />}
        />
      ))}
    </RowGroup>
  </>
);

/**
 * The offsets of the entrances above are these with the signs turned: the back card rests at -26,
 * -10 and -10 degrees and enters from 26, 10 and 10. Each card so starts near the middle and
 * almost upright. Change both places together.
 */
const styles = StyleSheet.create({
  cards: { height: 120, alignItems: 'center', justifyContent: 'center' },
  card: { position: 'absolute' },
  back: { transform: [{ translateX: -26 }, { translateY: -10 }, { rotate: '-10deg' }] },
  front: { transform: [{ translateX: 26 }, { translateY: 10 }, { rotate: '6deg' }] },
});
