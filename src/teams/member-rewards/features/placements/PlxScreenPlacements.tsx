import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { Progressive } from '@app/shared/offers/Progressive';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { PlxPlacementRenderer, type PlxPlacementRendererProps } from './PlxPlacementRenderer';

interface Props extends Omit<PlxPlacementRendererProps, 'item' | 'offers'> {
  screenId: string;
}

/**
 * All placements of a screen, and their footnotes, as children of the page's own column. They are an extra on their
 * page, so nothing shows for a guest, while their list loads, or when it can't be loaded.
 */
export function PlxScreenPlacements({ screenId, ...options }: Props) {
  const placements = usePLXScreenPlacements(screenId).data?.placements;
  if (!placements?.length) return null;
  return (
    <>
      <Progressive initialCount={2}>
        {placements.map((item) => (
          <PlxPlacementRenderer key={item.id} item={item} source="plx" {...options} />
        ))}
      </Progressive>
      <PLXDisclaimers />
    </>
  );
}
