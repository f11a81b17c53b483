import type { Point } from '@core/features/location/distance';
import type {
  BlockType,
  DisplayTypeV2,
  DisplayTypeVariant,
  OfferBlockVariant,
} from '@core/features/placements/display-types';
import type { BlockVariantConfigs, DisplayScreenPlacement } from '@core/features/placements/records';
import type { RecommendationModel } from '@core/features/placements/types';
import type { World } from '../../kit/world.ts';
import { members } from '../start/members.ts';

/** Who is asking. A route's exchange will do. */
export interface Viewer {
  world: World;
  memberId: string;
}

export const homeLocationOf = ({ world, memberId }: Viewer): Point | undefined =>
  members(world).find(({ id }) => id === memberId)?.home;

/** Placements for a screen. Add it to `SCREENS`; entries that share a screen id are joined in that order. */
export interface PlacementScreen {
  /** A category page has one for each environment. */
  screenIds: string[];
  placements: (viewer: Viewer) => DisplayScreenPlacement[];
}

interface PlacementOptions extends Partial<DisplayScreenPlacement> {
  model: RecommendationModel;
  layout: [DisplayTypeV2, DisplayTypeVariant?];
  card: BlockType;
  /** What one card stands for; a merchant by default. */
  shows?: OfferBlockVariant;
  configs?: BlockVariantConfigs;
  /** Where "See all" leads: a path of the app. */
  link?: string;
  /** How many offers it shows. */
  count?: number;
}

export function placement(
  name: string,
  { model, layout, card, shows = 'MERCHANT', configs, link, count = 8, ...fields }: PlacementOptions,
): DisplayScreenPlacement {
  const display = { blockDisplayType: layout[0], variant: layout[1] };
  return {
    id: name,
    name,
    headingLinkLocation: link ? { web: `/${link}`, mobile: `zelkrewards://${link}` } : undefined,
    blockType: { blockName: card },
    blockDisplayMobile: display,
    blockDisplayWeb: display,
    recommendationModel: { name: model },
    blockVariant: { blockVariantName: shows, blockVariantConfigs: configs },
    displayIndexEnd: count,
    locationType: 'USER_LOCATION',
    ...fields,
  };
}
