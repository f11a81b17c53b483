import { HighlightedThumbnail, VelloraThumbnailStack } from '@app/shared/offers/HighlightedThumbnail';
import type { CollaborationRecord } from '@core/features/member-day/types';
import { toInstant } from '@core/services/time/date-time';
import { useTimestamp } from '@core/services/time/use-time';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading } from '@kit/typography/families';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { VelloraCountdownCard } from '../parts';
import { getCollaborationTitle, getDropDates, withHighQualityParams } from '../rules';

const HERO_ASPECT_RATIO = 4 / 3;

interface Props {
  data: CollaborationRecord;
}

/** As wide as the screen. */
export function HeroImage({ data: { collaboratorName, pageDisplayInfo } }: Props) {
  const { width } = useWindowDimensions();
  const { heroImageUrl } = pageDisplayInfo;
  return (
    <Box bg="element/background/container" style={styles.hero}>
      {heroImageUrl && (
        <CoreImage
          source={withHighQualityParams(heroImageUrl, width, width / HERO_ASPECT_RATIO)}
          resizeMode="cover"
          alt={`${collaboratorName || 'Collaboration'} hero`}
          style={StyleSheet.absoluteFill}
        />
      )}
    </Box>
  );
}

/** Before the drop. */
export const PreVelloraIntro = ({ data: { startDate, endDate } }: Props) => (
  <View style={styles.intro}>
    <VelloraThumbnailStack />
    <Heading.Xl style={styles.centered}>New Vellora® Drops</Heading.Xl>
    <Secondary.Md style={styles.centered}>
      Member-exclusive benefits to make the 1st of the month more rewarding
    </Secondary.Md>
    <View style={styles.countdown}>
      <VelloraCountdownCard startDate={startDate} endDate={endDate} label="Next Vellora® drops in" />
    </View>
  </View>
);

export function HeroSection({ data }: Props) {
  const now = useTimestamp({ every: 15_000 });
  const { startDate, collaboratorName } = data;
  if (startDate && now < toInstant(startDate)) return <PreVelloraIntro data={data} />;
  return (
    <View style={styles.intro}>
      <View>
        <HighlightedThumbnail icon="vellora-highlight" />
      </View>
      <View>
        <Heading.Xl color="action/foreground/content/context" style={styles.centered}>
          {getCollaborationTitle(data)}
        </Heading.Xl>
        {collaboratorName && <Heading.Xl style={styles.centered}>{`ft. ${collaboratorName}`}</Heading.Xl>}
      </View>
      <Secondary.Md>{getDropDates(data, now)}</Secondary.Md>
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { aspectRatio: HERO_ASPECT_RATIO, marginHorizontal: -LAYOUT.body['margin-standard'], overflow: 'hidden' },
  intro: { alignItems: 'center', gap: 12 },
  centered: { textAlign: 'center' },
  countdown: { alignSelf: 'stretch', marginTop: 8 },
});
