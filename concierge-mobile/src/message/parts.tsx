import type { ConciergeMessageCard, ConciergePickupRecord } from '@core/features/concierge/types';
import { useClock } from '@core/services/time/use-time';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CardSurface, IconTile } from '../cards/ConciergeCard';
import { useConciergePadding } from '../cards/states';
import { getCategoryIconTokenWithDefault } from '../category-icons';
import type { DividerType } from '../chat-list/items';
import { CONCIERGE_TEXT } from '../texts';
import { formatRelativeTime } from '../utilities/time';
import { useConciergeLinking } from './host';

const OUTLINE = 'element/foreground/contour/outline-alternate';

function dividerText(dividerType: DividerType, closedAt?: string) {
  if (dividerType === 'agentConnected') return CONCIERGE_TEXT.AGENT_CONNECTED;
  if (dividerType === 'cxAgentHold') return "We're connecting you with a support specialist, please wait";
  return closedAt ? `Conversation ended ${formatRelativeTime(closedAt)}` : 'Conversation ended';
}

export function ChatDivider({ dividerType, closedAt }: { dividerType: DividerType; closedAt?: string }) {
  const text = useClock(() => dividerText(dividerType, closedAt));
  return (
    <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-md">
      <Box bg={OUTLINE} style={styles.line} />
      <Label.Sm color={SECONDARY_COLOR} style={styles.dividerText}>
        {text}
      </Label.Sm>
      <Box bg={OUTLINE} style={styles.line} />
    </Box>
  );
}

export function AvatarIcon() {
  return (
    <Box
      w={32}
      h={32}
      radius="radius-lg"
      alignItems="center"
      justifyContent="center"
      borderWidth="stroke-sm"
      borderColor={OUTLINE}
    >
      <Icon token="user-regular" size="content-xs" color={SECONDARY_COLOR} />
    </Box>
  );
}

/** The merchant that a message is about. */
export function PickupRow({ pickup, trailing }: { pickup: ConciergePickupRecord; trailing?: ReactNode }) {
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="between-sm"
      p="padding-md"
      pr="padding-xl"
      radius="radius-lg"
      bg="element/background/surface"
      borderWidth="stroke-sm"
      borderColor="element/foreground/contour/outline-container"
      style={styles.pickup}
    >
      <IconTile
        icon={getCategoryIconTokenWithDefault(pickup.category)}
        imageUrl={pickup.thumbnailUrl ?? pickup.imageUrl}
      />
      <Box flexGrow={1} flexShrink={1}>
        <Strong.Xxs numberOfLines={1}>{pickup.title}</Strong.Xxs>
        <Secondary.Xs numberOfLines={1}>{pickup.subtitle}</Secondary.Xs>
      </Box>
      {trailing}
    </Box>
  );
}

function ActionCard({ card }: { card: ConciergeMessageCard }) {
  const { onCardPress } = useConciergeLinking();
  const { title, subtitle, highlight, imageUrl, icon = 'sparkle-fill', action } = card;
  return (
    <CardSurface p="padding-xl" style={styles.card}>
      {imageUrl ? (
        <CoreImage
          source={{ uri: imageUrl }}
          accessibilityLabel=""
          resizeMode="cover"
          useDynamicSizing={false}
          style={styles.picture}
        />
      ) : null}
      <Box flexDirection="row" alignItems="center" gap="between-md">
        {!imageUrl && <IconTile icon={icon} />}
        <Box flex={1}>
          <Strong.Xs>{title}</Strong.Xs>
          <Secondary.Xs>{subtitle}</Secondary.Xs>
          <Label.Sm color="visual/accent/accent-primary">{highlight}</Label.Sm>
        </Box>
      </Box>
      <Button
        content={action.label}
        accessibilityLabel={`${action.label}, ${title}`}
        behavior="fill"
        onPress={() => onCardPress(action.url)}
      />
    </CardSurface>
  );
}

/** What the member can act on, under an answer. Several stand side by side, so that the answer stays in view. */
export function ActionCards({ cards = [] }: { cards?: ConciergeMessageCard[] }) {
  const padding = useConciergePadding();
  const views = cards.map((card) => (
    <View key={card.id} style={cards.length > 1 ? styles.narrow : styles.wide}>
      <ActionCard card={card} />
    </View>
  ));
  if (cards.length < 2) return views;
  return (
    <HorizontalScroller
      style={{ marginHorizontal: -padding }}
      contentContainerStyle={{ gap: 12, paddingHorizontal: padding }}
    >
      {views}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  line: { flex: 1, minWidth: 16, height: 1 },
  dividerText: { flexShrink: 1, textAlign: 'center' },
  pickup: { maxWidth: '100%' },
  wide: { width: 312, maxWidth: '100%' },
  narrow: { width: 252 },
  card: { flexGrow: 1, justifyContent: 'space-between' },
  picture: { width: '100%', aspectRatio: 2.2, borderRadius: 12 },
});
