import type { DisplayScreenPlacement } from '@core/features/placements/records';
import { piece } from '../../kit/world.ts';
import { benefitsExplorerScreen } from '../neighborhood/benefits-explorer.ts';
import { categoryScreens } from './category-screens.ts';
import { homeScreens } from './home-screens.ts';
import type { PlacementScreen, Viewer } from './placement.ts';

/** Every screen that has placements. A subsystem adds one line. */
export const SCREENS: PlacementScreen[] = [...homeScreens, benefitsExplorerScreen, ...categoryScreens];

/** What a test has put in place of a screen's own placements, by screen id. */
export const replacedScreens = piece('replaced-placements', () => new Map<string, DisplayScreenPlacement[]>());

/** None for a screen that nobody has configured. */
export const placementsOf = (screenId: string, viewer: Viewer) =>
  replacedScreens(viewer.world).get(screenId) ??
  SCREENS.filter(({ screenIds }) => screenIds.includes(screenId)).flatMap(({ placements }) => placements(viewer));
