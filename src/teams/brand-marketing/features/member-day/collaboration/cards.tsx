import { leadsSomewhere } from '@app/navigation/known-links';
import { CARD_HEIGHT, CARD_WIDTH as STACK_CARD_WIDTH } from '@app/shared/offers/springs';
import { ClickEventName, collaborationCardEvents, ViewEventName } from '@core/features/member-day/events';
import type { CollaborationDisplayCard, CollaborationRecord } from '@core/features/member-day/types';
import { openLink } from '@core/services/links/open-link';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT } from '@kit/tokens/sizes';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { withHighQualityParams } from '../rules';

export const CARD_WIDTH = 340;
const CARD_IMAGE_HEIGHT = 191;
export const BENEFIT_CARD_WIDTH = CARD_WIDTH;

interface CardProps {
  card: CollaborationDisplayCard;
}

/** What a collaboration brings: an item, a dinner, an evening. Wide cards for a row that scrolls sideways. */
export function CollaborationCard({ card }: CardProps) {
  const { id, title, description, imageUrl, note, link } = card;
  const width = Math.min(CARD_WIDTH, useWindowDimensions().width - 2 * LAYOUT.body['margin-standard']);
  useEffect(() => void collaborationCardEvents.view(ViewEventName.CollaborationCardViewed, { id }), [id]);

  function open(address: string) {
    collaborationCardEvents.click(ClickEventName.CollaborationCardPressed, { id });
    void openLink(address);
  }

  const target = link && leadsSomewhere(link) ? link : undefined;
  const content = (
    <Box bg="element/background/surface" radius="radius-xl" overflow="hidden" style={{ width }}>
      {imageUrl ? (
        <CoreImage
          source={withHighQualityParams(imageUrl, CARD_WIDTH, CARD_IMAGE_HEIGHT)}
          alt=""
          style={styles.picture}
        />
      ) : (
        <Box bg="element/background/container" style={styles.picture} />
      )}
      <View style={styles.texts}>
        <Strong.Sm numberOfLines={2}>{title}</Strong.Sm>
        <Secondary.Sm numberOfLines={2}>{description}</Secondary.Sm>
      </View>
      <Box borderColor="element/foreground/contour/divider" style={styles.footer}>
        <Secondary.Sm style={styles.note}>{note}</Secondary.Sm>
        {target && <Caret />}
      </Box>
    </Box>
  );
  return target ? (
    <PressTarget onPress={() => open(target)} pressedStyle={styles.pressed}>
      {content}
    </PressTarget>
  ) : (
    content
  );
}

/** The same for a benefit, with its badge over the picture. */
export const BenefitCard = ({ card }: CardProps) => (
  <View>
    <CollaborationCard card={card} />
    {card.badge && (
      <View pointerEvents="none" style={styles.badge}>
        <Badge content={card.badge} color="context" shape="rounded" hasTint={false} />
      </View>
    )}
  </View>
);

type WithPictures = Pick<CollaborationRecord, 'collaboratorName' | 'pageDisplayInfo'>;

/** The picture of a card in the stack of collaborations. */
export function CardContent({ collaboration }: { collaboration: WithPictures }) {
  const { imageUrl, heroImageUrl } = collaboration.pageDisplayInfo;
  const uri = imageUrl || heroImageUrl;
  if (!uri) return <Box bg="element/background/container" style={StyleSheet.absoluteFill} />;
  return (
    <CoreImage
      source={withHighQualityParams(uri, STACK_CARD_WIDTH, CARD_HEIGHT)}
      resizeMode="cover"
      alt={`${collaboration.collaboratorName ?? 'Vellora'} collaboration`}
      style={StyleSheet.absoluteFill}
    />
  );
}

const styles = StyleSheet.create({
  picture: { width: '100%', aspectRatio: CARD_WIDTH / CARD_IMAGE_HEIGHT },
  /** Larger text makes them grow. */
  texts: { minHeight: 96, justifyContent: 'center', gap: 2, paddingHorizontal: 16, paddingVertical: 12 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 58,
    paddingHorizontal: 16,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  note: { flex: 1 },
  badge: { position: 'absolute', top: 12, right: 12 },
  pressed: { opacity: 0.85 },
});
