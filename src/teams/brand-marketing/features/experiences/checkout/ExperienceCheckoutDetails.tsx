import { useAuth } from '@core/features/auth/selectors';
import { useGetExperienceQuery } from '@core/features/experiences/requests';
import type { ExperienceCheckoutData } from '@core/features/experiences/state';
import { pluralizeUnit } from '@core/services/text/words';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useExperienceData } from '../detail/formatting';
import { findOccurrence } from '../rules';

interface Props {
  experienceId: string;
  checkoutData: ExperienceCheckoutData;
}

/** What is being booked. */
export function ExperienceCheckoutDetails({ experienceId, checkoutData }: Props) {
  const { isAuthenticated } = useAuth();
  const { currentData: experience } = useGetExperienceQuery({ experienceId, isAuthenticated });
  const { formatDate, formatTime, processMediaUrls } = useExperienceData();
  const { quantity = 1, ticketOptionId } = checkoutData;
  const current = findOccurrence(experience, ticketOptionId);
  // Kept once it is known: it leaves the record when the last spot goes, or when it starts.
  const [known, setKnown] = useState(current);
  if (current && current !== known) setKnown(current);
  const occurrence = current ?? known;
  if (!experience) return null;
  const facts = [
    occurrence && ['calendar-regular', formatDate(occurrence.startsAt, occurrence.timeZone)],
    occurrence && ['clock-regular', formatTime(occurrence.startsAt, occurrence.timeZone)],
    ['users-regular', pluralizeUnit({ count: quantity, singularUnitName: 'guest', showCount: true })],
  ].filter((fact): fact is [string, string] => fact !== undefined);

  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View style={styles.row}>
        <CoreImage source={{ uri: processMediaUrls(experience.media)[0] }} alt="" style={styles.picture} />
        <Box flex={1} gap="between-3xs">
          <Strong.Xs>{experience.title}</Strong.Xs>
          {experience.merchant.name && <Secondary.Sm>{experience.merchant.name}</Secondary.Sm>}
        </Box>
      </View>
      <View style={styles.facts}>
        {facts.map(([icon, text]) => (
          <View key={icon} style={styles.fact}>
            <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
            <Label.Sm style={{ flexShrink: 1 }}>{text}</Label.Sm>
          </View>
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 72, height: 72, borderRadius: 12 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 6 },
  fact: { flexDirection: 'row', flexShrink: 1, alignItems: 'center', gap: 6 },
});
