import { getFeaturedCardHolderBenefitsScreenId } from '@core/features/zelk-card/benefits';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { useGetCmsJson } from '@core/services/content/use-get-cms-json';
import { ItemRow, RowGroup } from '@kit/screen/rows';

export function CardHolderBenefitsBlock({ card }: { card: ZelkCard }) {
  const contentId = getFeaturedCardHolderBenefitsScreenId(card.cardProduct) ?? '';
  const { data } = useGetCmsJson<{ benefits?: { icon: string; title: string; text: string }[] }>(contentId);
  if (!data?.benefits?.length) return null;
  return (
    <RowGroup title="Benefits">
      {data.benefits.map(({ icon, title, text }) => (
        <ItemRow key={title} icon={icon} title={title} note={text} />
      ))}
    </RowGroup>
  );
}
