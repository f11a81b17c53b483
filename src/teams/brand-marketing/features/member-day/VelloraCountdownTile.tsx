import type { RouteRecord } from '@core/services/content/records';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import VelloraCountdownTimer from './VelloraCountdownTimer';

const HUB: RouteRecord = {
  _modelApiKey: 'route',
  id: 'vellora',
  name: null,
  externalUrlMobile: `${DEEP_LINK_SCHEME}vellora`,
};

const INSIDE_MARGINS = { marginHorizontal: 0 };

/** The member day's countdown; it leads to the hub. */
export const VelloraCountdownTile = () => <VelloraCountdownTimer route={HUB} style={INSIDE_MARGINS} />;
