/*
 * Shows one article by its record id, with separate views for loading, failure and an article that
 * no longer exists.
 */
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ArticleLoading } from '@kit/layout/ArticleLoading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { ArticleContent } from '../articles/ArticleContent';
import { ARTICLE_QUERY } from '../content';
import { useRecord } from '../use-record';

export default function ArticleScreen({ route }: ScreenProps<'Article'>) {
  // The selector picks the article out of the answer. A null article is a successful answer
  // without a record, so it leads to the empty state rather than the error.
  const query = useRecord(ARTICLE_QUERY, ({ article }) => article, { id: route.params.recordId });
  return (
    <Page testID="article">
      <QueryView
        query={query}
        errorTitle="We couldn’t load this article"
        loading={<ArticleLoading />}
        isEmpty={(article) => article === null}
        empty={<EmptyState icon="newspaper-regular" title="This article is no longer available" />}
      >
        {(article) => article && <ArticleContent article={article} />}
      </QueryView>
    </Page>
  );
}
