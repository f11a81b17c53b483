import type { SundrelParticipant, SundrelStaticContent } from '@core/features/game/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Secondary, Strong } from '@kit/screen/text';
import { Shadow } from '@kit/shadows/Shadow';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

export const Instructions = ({ content }: { content: SundrelStaticContent['how_to_win'] }) => (
  <Box gap="between-lg">
    <Heading.Md>How to win</Heading.Md>
    {content?.steps?.map(({ icon, text }) => (
      <View key={text} style={styles.row}>
        <Shadow mode="smallBottom" borderRadius="radius-md">
          <Thumbnail
            variant="icon-tile"
            size="lg"
            icon={icon}
            iconColor="action/foreground/content/context"
            hasHighlight
            elevation="elevation1"
          />
        </Shadow>
        <View style={styles.text}>
          <Body.Sm>{text}</Body.Sm>
        </View>
      </View>
    ))}
  </Box>
);

export const HostGuestCard = ({ participant: { name, title, imageUrl } }: { participant: SundrelParticipant }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="between-md"
    p="padding-xl"
    bg="element/background/surface-context"
    radius="radius-lg"
  >
    <Thumbnail variant="image" size="xl" src={imageUrl} />
    <View style={styles.text}>
      <Strong.Xs>{name}</Strong.Xs>
      <Secondary.Sm>{title}</Secondary.Sm>
    </View>
  </Box>
);

interface MeetHostAndGuestProps {
  title?: string;
  host?: SundrelParticipant;
  guest?: SundrelParticipant;
}

export function MeetHostAndGuest({ title, host, guest }: MeetHostAndGuestProps) {
  if (!host && !guest) return null;
  return (
    <Box gap="between-md">
      <Heading.Md>{title}</Heading.Md>
      {guest && <HostGuestCard participant={guest} />}
      {host && <HostGuestCard participant={host} />}
    </Box>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
});
