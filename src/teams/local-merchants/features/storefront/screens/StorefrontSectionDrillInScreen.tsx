import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStorefrontFeaturedQuery } from '../catalog';
import { type StorefrontFeaturedSection, useCityName, useStorefrontFeaturedSections, withCity } from '../content';
import { ProductGrid } from '../parts/ProductGrid';
import { PageError, PageGone, ProductGridLoading } from '../parts/page-states';
import { StorefrontPage } from '../parts/StorefrontPage';

function SectionProducts({ section: { title, query } }: { section: StorefrontFeaturedSection }) {
  const { limit: _carouselLimit, ...all } = query;
  const { products, initialLoading, error, onRefresh } = useStorefrontFeaturedQuery({ title, query: all });
  if (initialLoading) return <ProductGridLoading />;
  if (error) return <PageError title="These products didn’t load" onRetry={onRefresh} error={error} />;
  return <ProductGrid products={products} onRefresh={onRefresh} />;
}

export default function StorefrontSectionDrillInScreen({ route }: ScreenProps<'StorefrontSectionDrillIn'>) {
  const { featuredSections, isLoading, error, refetch } = useStorefrontFeaturedSections();
  const city = useCityName();
  const section = featuredSections.find(({ id }) => id === route.params.sectionId);

  function getContent() {
    if (section) return <SectionProducts section={section} />;
    if (isLoading) return <ProductGridLoading />;
    if (error) return <PageError title="We couldn’t load this collection" onRetry={refetch} error={error} />;
    return <PageGone title="This collection has ended" />;
  }
  return (
    <StorefrontPage title={section && withCity(section.title, city)} onRetry={refetch}>
      {getContent()}
    </StorefrontPage>
  );
}
