import { TextWithLinks } from '@app/shared/notices/TextWithLinks';
import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { useAiHeadline } from '@core/features/categories/use-category-config';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { BelowOffers } from './BelowOffers';

type Props = Pick<CategorySectionProps, 'config'>;

export function AiHeadlineSection({ categoryToken, config, locationCoordinates }: CategorySectionProps) {
  const { headline, isLoading } = useAiHeadline(categoryToken, config.content?.text, locationCoordinates);
  if (isLoading) return <Skeleton width="75%" height={26} />;
  return headline ? <Heading.Md>{headline}</Heading.Md> : null;
}

export const SectionTitleSection = ({ config: { content } }: Props) =>
  content?.text ? <Heading.Md color="element/foreground/content/on-surface">{content.text}</Heading.Md> : null;

export function SubheadingSection({ config: { key, content } }: Props) {
  const { title, subtitle } = content ?? {};
  if (key !== 'subheadingDescription' || !(title || subtitle)) return null;
  return (
    <Box gap="between-2xs">
      {Boolean(title) && <Heading.Sm>{title}</Heading.Sm>}
      {Boolean(subtitle) && <Secondary.Sm>{subtitle}</Secondary.Sm>}
    </Box>
  );
}

export const AncillaryDisclaimersSection = (page: CategorySectionProps) => (
  <BelowOffers page={page}>
    {page.config.items?.map(({ text }) => (
      <TextWithLinks key={text}>{text}</TextWithLinks>
    ))}
  </BelowOffers>
);

export const PlxDisclaimersSection = () => <PLXDisclaimers />;

export const DividerSection = () => <Divider />;
