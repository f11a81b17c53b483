import type { SundrelPrize, SundrelStaticContent } from '@core/features/game/types';
import { Badge } from '@kit/controls/badges/Badge';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Announcement } from '@kit/typography/Announcement';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { formatPrizesDisplayName, getSectionContent } from '../rules';
import { GradientIcon } from './GradientIcon';

interface Props {
  prizes: SundrelPrize[];
  content?: SundrelStaticContent;
  isClaimed: boolean;
}

/** What the member won. */
export function PrizeCardSection({ prizes, content, isClaimed }: Props) {
  const header = getSectionContent(content, 'prize_breakdown_header');
  const title = header?.title ?? 'You won';
  return (
    <Box p="padding-4xl" bg="element/background/surface-context" radius="radius-2xl">
      <Badge
        content={isClaimed ? 'Claimed' : 'Ready to claim'}
        color={isClaimed ? 'success' : 'secondary'}
        leftIcon={isClaimed ? 'check-bold' : undefined}
        style={styles.end}
      />
      <View style={styles.column}>
        <GradientIcon token="gift-fill" size={56} />
        <Secondary.Sm>{title}</Secondary.Sm>
        <Heading.Md style={styles.centered}>{formatPrizesDisplayName(prizes)}</Heading.Md>
        <Announcement isNews>{`${title} ${formatPrizesDisplayName(prizes)}`}</Announcement>
        {!isClaimed && <Secondary.Sm style={styles.centered}>{header?.subtitle}</Secondary.Sm>}
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  end: { alignSelf: 'flex-end' },
  column: { alignItems: 'center', gap: 8 },
  centered: { textAlign: 'center' },
});
