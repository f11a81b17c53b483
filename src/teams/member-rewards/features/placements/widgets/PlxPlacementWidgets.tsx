import { PAGE_MARGIN } from '@app/shared/offers/ScrollRow';
import { Box } from '@kit/styles/Box';
import { RecentActivity } from './RecentActivity';
import { StatusWidget } from './StatusWidget';

/** The member's status above their recent activity. It brings its own side margins. */
export default function PlxPlacementWidgets() {
  return (
    <Box gap="between-2xl" style={{ paddingHorizontal: PAGE_MARGIN }}>
      <StatusWidget />
      <RecentActivity />
    </Box>
  );
}
