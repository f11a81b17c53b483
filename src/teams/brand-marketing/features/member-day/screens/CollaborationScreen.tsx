/*
 * Shows one collaboration: its hero, a row of cards to explore, and the notes. The route's id goes
 * to `CollaborationView`, which runs the query and also offers its `refetch` for pull to refresh.
 * `Collaboration` receives only loaded data and lays it out. The theme wraps the whole page, so
 * loading and errors use the Vellora context too.
 */
import type { CollaborationRecord } from '@core/features/member-day/types';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet } from 'react-native';
import { BenefitCard } from '../collaboration/cards';
import { HeroImage, HeroSection } from '../collaboration/hero';
import { CollaboratorNotes, FounderNote } from '../collaboration/notes';
import { useGetCollaborationQuery } from '../requests';
import { filterDisplayCardsByPlacement } from '../rules';

function Collaboration({ data }: { data: CollaborationRecord }) {
  // The record's cards can belong to several placements; only those for this section are kept,
  // sorted by position. A missing list gives an empty array, and then the heading is left out
  // along with the row.
  const cards = filterDisplayCardsByPlacement(data.displayCards, 'EXPLORE_COLLABORATION');
  const { founderNote, founderSignatureUrl } = data.pageDisplayInfo;
  return (
    <>
      <HeroImage data={data} />
      <HeroSection data={data} />
      {cards.length > 0 && (
        <Box gap="between-sm">
          <SectionHeading title="Explore the collaboration" />
          <HorizontalScroller style={styles.bleed} contentContainerStyle={styles.cards}>
            {cards.map((card) => (
              <BenefitCard key={card.id} card={card} />
            ))}
          </HorizontalScroller>
        </Box>
      )}
      <CollaboratorNotes data={data} />
      <FounderNote note={founderNote} signatureUrl={founderSignatureUrl} />
    </>
  );
}

function CollaborationView({ collaborationId }: { collaborationId: string }) {
  const query = useGetCollaborationQuery(collaborationId);
  return (
    <Page testID="collaboration" onRefresh={query.refetch}>
      <QueryView query={query} errorTitle="We couldn’t load this collaboration" loading={<ArticleLoading />}>
        {(data) => <Collaboration data={data} />}
      </QueryView>
    </Page>
  );
}

export default function CollaborationScreen({ route }: ScreenProps<'Collaboration'>) {
  const { collaborationId } = route.params;
  // The key remounts the view when the id changes, so state held for one collaboration is not
  // carried over to the next.
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <CollaborationView key={collaborationId} collaborationId={collaborationId} />
    </ThemeProvider>
  );
}

/**
 * The row cancels the page's margin with a negative one, and the same amount of padding inside
 * puts the first card back in line. With a margin of 16, cards start 16 from the edge but scroll
 * right up to it. Both styles must use the same value.
 */
const MARGIN = LAYOUT.body['margin-standard'];
const styles = StyleSheet.create({
  bleed: { marginHorizontal: -MARGIN },
  cards: { gap: 12, paddingHorizontal: MARGIN },
});
