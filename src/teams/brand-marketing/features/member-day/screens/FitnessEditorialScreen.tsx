/*
 * Shows one fitness article with a short list of rewards in it. The screen loads the record by the
 * route's id and hands `RewardsList` to `ArticleContent` as its children, so the article decides
 * where the list appears. The 'fitness' context surrounds the whole page, and the contextual color
 * of the reward titles resolves against it.
 */
import type { FitnessEditorialRecord } from '@core/features/member-day/types';
import { formatNumber } from '@core/services/format/shared-formatters';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { Divider } from '@kit/layout/Divider';
import { SplitRow } from '@kit/layout/SplitRow';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { ArticleContent } from '../articles/ArticleContent';
import { FITNESS_EDITORIAL_QUERY } from '../content';
import { useRecord } from '../use-record';

const MOST_REWARDS = 3;

/** The first rewards; a line under the last one says that there are more. */
function RewardsList({ items }: { items: FitnessEditorialRecord['allRedemptionItems'] }) {
  // Covers a missing list as well as an empty one, so the box and its heading never appear without
  // rewards.
  if (!items?.length) return null;
  // With three rewards all are shown and no line follows. With four, `slice` keeps the first three
  // and the divider marks the cut. The rewards keep the order in which the record lists them.
  const hasMore = items.length > MOST_REWARDS;
  return (
    <Box bg="element/background/container" radius="radius-lg" px="padding-3xl" pt="padding-3xl" pb="padding-3xl">
      <SectionHeading title="Available rewards" />
      {items.slice(0, MOST_REWARDS).map(({ id, title, pointValue }) => (
        <SplitRow
          isOneStop
          key={id}
          end={<Label.Md tabular>{`${formatNumber(pointValue)} pts`}</Label.Md>}
          style={styles.row}
        >
          <Label.Md color="action/foreground/content/context">{title}</Label.Md>
        </SplitRow>
      ))}
      {hasMore && <Divider />}
    </Box>
  );
}

export default function FitnessEditorialScreen({ route }: ScreenProps<'FitnessEditorial'>) {
  const { recordId } = route.params;
  // The selector may yield null when the record is gone, which `isEmpty` turns into the empty
  // state. A failed request takes the error path instead. The check on `article` in the render
  // function narrows the type for the content below.
  const query = useRecord(FITNESS_EDITORIAL_QUERY, ({ fitnessEditorial }) => fitnessEditorial, { id: recordId });
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <Page testID="fitness-editorial">
        <QueryView
          query={query}
          errorTitle="We couldn’t load this article"
          loading={<ArticleLoading />}
          isEmpty={(article) => article === null}
          empty={<EmptyState icon="newspaper-regular" title="This article is no longer available" />}
        >
          {(article) =>
            article && (
              <ArticleContent article={article}>
                <RewardsList items={article.allRedemptionItems} />
              </ArticleContent>
            )
          }
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}

/**
 * Replaces a gap between rows: each row brings its own 10 above and below, so neighboring titles
 * have 20 between them.
 */
const styles = StyleSheet.create({ row: { paddingVertical: 10 } });
