import { Badge } from '@kit/controls/badges/Badge';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { CoreImage } from '@kit/images/CoreImage';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useCardWidth } from '@kit/layout/use-card-width';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { type FilledSection, hasItems, isPageEmpty, type PharmacyPage } from '../content';
import { EligibleItemsCarousel } from '../parts/EligibleItemsCarousel';
import { usePharmacyPage } from '../state';

const CARD_WIDTH = 220;

function Carousel({ title, items }: FilledSection) {
  const width = useCardWidth(CARD_WIDTH);
  return (
    <Box gap="between-md">
      <Heading.Sm>{title}</Heading.Sm>
      {/* No card can be pressed, so the row itself takes the keyboard's focus. */}
      <HorizontalScroller tabIndex={0} contentContainerStyle={styles.cards}>
        {items.map((item) => (
          <View key={item.id} style={{ width }}>
            <Card behavior="fill-vertical">
              <Box gap="between-md">
                {item.iconMobile && <CoreImage source={{ uri: item.iconMobile.url }} style={styles.picture} />}
                <Box gap="between-3xs">
                  <Strong.Xs>{item.title}</Strong.Xs>
                  <Secondary.Sm>{item.description}</Secondary.Sm>
                </Box>
              </Box>
            </Card>
          </View>
        ))}
      </HorizontalScroller>
    </Box>
  );
}

const Benefits = ({ title, items }: FilledSection) => (
  <RowGroup title={title}>
    {items.map(({ id, title: name, description, iconMobile, badge }) => (
      <ItemRow
        key={id}
        leading={iconMobile ? <Thumbnail variant="image" src={iconMobile.url} /> : <Thumbnail icon="gift-regular" />}
        title={name}
        note={description}
        trailing={badge ? <Badge content={badge} color="secondary" size="small" /> : undefined}
      />
    ))}
  </RowGroup>
);

function Sections({ page }: { page: PharmacyPage }) {
  const { carousel, pharmacyBenefits, rewards, additionalBenefits } = page;
  return (
    <>
      {hasItems(carousel) && <Carousel {...carousel} />}
      <EligibleItemsCarousel />
      {[pharmacyBenefits, rewards, additionalBenefits].filter(hasItems).map((section) => (
        <Benefits key={section.id} {...section} />
      ))}
    </>
  );
}

/** What members get at the partner pharmacy. */
export default function PharmacyScreen() {
  return (
    <ThemeProvider colorOptions={{ context: 'pharmacy' }}>
      <Page title="Pharmacy benefits">
        <QueryView
          query={usePharmacyPage()}
          errorTitle="We couldn’t load your pharmacy benefits"
          isEmpty={isPageEmpty}
          empty={<EmptyState icon="gift-regular" title="No pharmacy benefits right now" text="Check back soon." />}
        >
          {(page) => <Sections page={page} />}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 12 },
  picture: { width: 72, height: 72, borderRadius: 12 },
});
