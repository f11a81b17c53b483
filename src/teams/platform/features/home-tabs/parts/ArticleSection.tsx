/*
 * Draws a titled, sideways-scrolling row of article cards for one editorial section of the home
 * feed. The heading and its button depend on the title and on whether the section's route can be
 * opened, while the cards come straight from the section's list. A press on a card goes to the
 * Article screen with the article's id, and that screen gets nothing else from here.
 */
import type { EditorialRecord, ZfyEditorialRecord } from '@core/services/content/records';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { LAYOUT, RADIUS } from '@kit/tokens/sizes';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { useCmsRoute } from '../../content/cms-route';

/**
 * The picture, badge and subtitle are each left out when missing, so cards in one row can differ
 * in height. The empty alt marks the picture as decoration, since the title already names the
 * article.
 */
function ArticleCard({ article: { id, title, sub, heroImage, badge } }: { article: EditorialRecord }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <PressTarget onPress={() => navigateTo('Article', { recordId: id })} style={styles.card}>
      {heroImage && <CoreImage source={{ uri: heroImage.url }} alt="" style={styles.picture} />}
      {badge && <Label.Xs color="action/foreground/content/context">{badge.name}</Label.Xs>}
      <Strong.Xxs>{title}</Strong.Xxs>
      {sub && <Secondary.Xs>{sub}</Secondary.Xs>}
    </PressTarget>
  );
}

/** Articles that the content team recommends. */
export function ArticleSection({ section }: { section: ZfyEditorialRecord }) {
  const { title, ctaText, ctaRoute, appEditorials = [] } = section;
  // This hook has to run before the early return below, because React needs the same hooks on each
  // render. A route that gives no open function leaves the button out.
  const { open } = useCmsRoute(ctaRoute);
  if (appEditorials.length === 0) return null;
  return (
    <Box gap="between-sm">
      {(title || open) && (
        <SectionHeading
          title={title ?? ''}
          action={
            open && (
              <ButtonLink
                content={ctaText || 'See all'}
                accessibilityHint={title ?? undefined}
                onPress={() => void open()}
              />
            )
          }
        />
      )}
      <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.cards}>
        {appEditorials.map((article) => (
          <ArticleCard key={article.id} article={article} />
        ))}
      </HorizontalScroller>
    </Box>
  );
}

/**
 * Used twice with opposite signs: the scroller reaches past the page margin on both sides, and its
 * content is padded by the same amount, so the first card still lines up with the heading.
 */
const MARGIN = LAYOUT.body['margin-standard'];

/**
 * At a card width of 240, the 16:9 picture is 135 high.
 */
const styles = StyleSheet.create({
  card: { width: 240, gap: 4 },
  picture: {
    width: '100%',
    aspectRatio: 16 / 9,
    marginBottom: 6,
    borderRadius: RADIUS['radius-lg'],
    overflow: 'hidden',
  },
  bleed: { marginHorizontal: -MARGIN },
  cards: { gap: 14, paddingHorizontal: MARGIN },
});
