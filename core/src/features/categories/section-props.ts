import type { Point } from '@core/features/location/distance';
import type { CategoryDisplayKeyItem, PlacementEnvironment } from '@core/features/placements/category-display/types';

/** The page that a section stands on. */
export interface CategoryPage {
  categoryToken: string;
  plxScreenId?: string;
  environment: PlacementEnvironment;
  mainBodyConfig: readonly CategoryDisplayKeyItem[];
  locationCoordinates?: Point;
  /** The member is about to be found: what is near them would replace anything listed before, under the finger. */
  isPlaceAwaited?: boolean;
  /** Brings the section with this display key into view, where the list can. */
  scrollToSection?: (key: string) => void;
}

/** A section stands inside the page's side margins. One that draws nothing takes no room. */
export interface CategorySectionProps extends CategoryPage {
  /** The section's own entry in the page's configuration. */
  config: CategoryDisplayKeyItem;
}
