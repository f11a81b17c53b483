import { categoryScreens } from './category-screens.ts';
import { homeScreens } from './home-screens.ts';
import type { PlacementScreen, Viewer } from './placement.ts';

/** Every screen that has placements. A subsystem adds one line. */
export const SCREENS: PlacementScreen[] = [...homeScreens, ...categoryScreens];

/** None for a screen that nobody has configured. */
export const placementsOf = (screenId: string, viewer: Viewer) =>
  SCREENS.filter(({ screenIds }) => screenIds.includes(screenId)).flatMap(({ placements }) => placements(viewer));
