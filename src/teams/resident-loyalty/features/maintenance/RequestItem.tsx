import { getDateString } from '@core/features/member-day/rules';
import { Badge } from '@kit/controls/badges/Badge';
import { LinkRow } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { usePartnerHome } from '../../parts/service-page';
import { useSearchServiceRequestsQuery } from './requests';
import { type MaintenanceRequest, STATUS_BADGE_COLOR, STATUS_DISPLAY } from './rules';

export function useMaintenanceRequests(pollingInterval = 0) {
  const home = usePartnerHome();
  return useSearchServiceRequestsQuery(
    { propertyUuid: home?.propertyUuid ?? '', unitUuid: home?.uuid ?? '' },
    { skip: !home?.uuid, refetchOnMountOrArgChange: true, refetchOnFocus: true, pollingInterval },
  );
}

export const StatusBadge = ({ request: { status } }: { request: MaintenanceRequest }) => (
  <Badge content={STATUS_DISPLAY[status]} color={STATUS_BADGE_COLOR[status]} />
);

export const RequestItem = ({ request, onPress }: { request: MaintenanceRequest; onPress: () => void }) => (
  <LinkRow
    icon="wrench-regular"
    title={request.title}
    maxLines={2}
    note={
      <Box gap="between-2xs" alignItems="flex-start">
        <Secondary.Xs>{`Reported ${getDateString(request.createdAt)}`}</Secondary.Xs>
        <StatusBadge request={request} />
      </Box>
    }
    onPress={onPress}
  />
);
