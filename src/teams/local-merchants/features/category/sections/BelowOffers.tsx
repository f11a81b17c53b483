import { resolvePlxPlacementName } from '@core/features/categories/list-items';
import type { CategorySectionProps } from '@core/features/categories/section-props';
import { toPlacementRecord } from '@core/features/placements/records';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { usePlacementOffers } from '@core/features/placements/use-placement-offers';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { HeldBack } from '@kit/screen/loading';
import type { ReactNode } from 'react';

/** The same arguments as the section of the offers has, so that they are asked for once. */
const filters = {};

interface Props {
  page: CategorySectionProps;
  children: ReactNode;
}

/** Holds back what stands below the first offers of a page, which would push it away from under the finger. */
export function BelowOffers({ page, children }: Props) {
  const { mainBodyConfig, environment, plxScreenId, locationCoordinates, isPlaceAwaited } = page;
  const names = mainBodyConfig.flatMap((config) => resolvePlxPlacementName(config, environment) ?? []);
  const { data, isLoading } = usePLXScreenPlacements(plxScreenId);
  const item = data?.placements.find(({ name }) => name && names.includes(name));
  const offers = usePlacementOffers(item && toPlacementRecord(item), { filters, locationCoordinates, isPlaceAwaited });
  const isWaiting = useBriefWait(names.length > 0 && (isLoading || offers.isLoading));
  return <HeldBack isWaiting={isWaiting}>{children}</HeldBack>;
}
