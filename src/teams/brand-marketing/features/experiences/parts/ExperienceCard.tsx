import type { Experience } from '@core/features/experiences/types';
import type { TierType } from '@core/features/loyalty/types';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useCostFormatting, useExperienceData } from '../detail/formatting';
import { getCardStatus, getTicketOptions } from '../rules';
import { DateTile } from './DateTile';

/** A longer status moves below the date. Together they must not outgrow the picture. */
const MOST_GROWTH = 2;

interface StatusProps {
  experience: Experience;
  tier?: TierType;
}

/** Follows the clock, because booking opens and closes while the list is open. */
function Status({ experience, tier }: StatusProps) {
  // The rule reads the clock itself, which the compiler can't see.
  'use no memo';
  useTimestamp({ every: MINUTE_MS });
  const status = getCardStatus(experience, tier);
  if (!status) return null;
  return (
    <Box bg="element/background/surface" radius="radius-lg" style={styles.status}>
      <Badge {...status} maxFontSizeMultiplier={MOST_GROWTH} />
    </Box>
  );
}

interface Props extends StatusProps {
  /** For a row of cards that scrolls sideways. */
  width?: number;
  onPress: () => void;
}

export function ExperienceCard({ experience, tier, width, onPress }: Props) {
  const { formatDate, formatTime, getCategoryDisplayName, processMediaUrls } = useExperienceData();
  const { formatCost } = useCostFormatting();
  const { title, summary, merchant, media, occurrences, categoryLabel } = experience;
  const [next] = occurrences;
  const where = [getCategoryDisplayName(categoryLabel?.category ?? ''), merchant.neighborhood].filter(Boolean);
  const when = next && `${formatDate(next.startsAt, next.timeZone)} · ${formatTime(next.startsAt, next.timeZone)}`;
  const more = occurrences.length - 1;
  const isCompact = width !== undefined;

  return (
    <PressTarget onPress={onPress} style={{ width }} testID={`experience-${experience.id}`}>
      <Box bg="element/background/container" radius="radius-lg">
        <CoreImage
          source={{ uri: processMediaUrls(media)[0] }}
          alt=""
          style={[styles.picture, isCompact && styles.compactPicture]}
        />
        <View style={styles.overPicture}>
          {next && <DateTile date={next.startsAt} timeZone={next.timeZone} />}
          <Status experience={experience} tier={tier} />
        </View>
      </Box>
      <Box gap="between-3xs" pt="padding-xl">
        <Label.Xs color="action/foreground/content/context">{where.join(' · ')}</Label.Xs>
        {isCompact ? <Strong.Xs>{title}</Strong.Xs> : <Strong.Md>{title}</Strong.Md>}
        {!isCompact && <Secondary.Sm>{summary}</Secondary.Sm>}
        <View style={styles.facts}>
          <Secondary.Xs>
            {when}
            {more > 0 && !isCompact && ` + ${more} more`}
          </Secondary.Xs>
          <Label.Sm tabular>{formatCost(getTicketOptions(experience))}</Label.Sm>
        </View>
      </Box>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: 1.6, borderRadius: 16 },
  compactPicture: { aspectRatio: 1.4 },
  overPicture: { position: 'absolute', top: 10, left: 10, right: 10, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  status: { marginLeft: 'auto', alignSelf: 'flex-start', maxWidth: '100%' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12, paddingTop: 4 },
});
