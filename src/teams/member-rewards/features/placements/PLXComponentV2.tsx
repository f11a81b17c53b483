import type { Point } from '@core/features/location/distance';
import { resolveCarouselCardIcon } from '@core/features/placements/category-context';
import type { DisplayTypeV2 } from '@core/features/placements/display-types';
import type { RecommendationModel } from '@core/features/placements/types';
import { Box } from '@kit/styles/Box';
import { PlxPlacementRenderer } from './PlxPlacementRenderer';
import { PlacementHeader } from './parts/PlacementHeader';

export interface ListOfferConfig {
  header: string;
  subHeader: string;
  recommendationModel?: RecommendationModel;
  iconName?: string;
}

interface Props {
  headerProps?: { heading?: string };
  displayType: DisplayTypeV2;
  listOfferConfig: readonly ListOfferConfig[];
  locationCoordinates?: Point;
}

const OFFERS_PER_LIST = 9;

/** Lists of ranked merchants under one heading, for a screen that names the models itself. */
export function PLXComponentV2({ headerProps, displayType, listOfferConfig, locationCoordinates }: Props) {
  const isList = displayType === 'LIST' || displayType === 'DIVIDER_LIST';
  return (
    <Box gap="between-lg">
      <PlacementHeader heading={headerProps?.heading} place={locationCoordinates} />
      {listOfferConfig.map(({ header, subHeader, recommendationModel, iconName }) => (
        <PlxPlacementRenderer
          key={`${header}-${recommendationModel}`}
          locationCoordinates={locationCoordinates}
          item={{
            id: `list-${recommendationModel}`,
            heading: header,
            description: subHeader,
            iconName: resolveCarouselCardIcon(iconName, recommendationModel),
            blockType: { blockName: isList ? 'LISTING_MENU' : 'TILE' },
            blockDisplayMobile: { blockDisplayType: displayType },
            blockVariant: { blockVariantName: 'MERCHANT' },
            recommendationModel: recommendationModel && { name: recommendationModel },
            displayIndexEnd: OFFERS_PER_LIST,
            locationType: 'USER_LOCATION',
          }}
        />
      ))}
    </Box>
  );
}
