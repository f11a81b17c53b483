import { useAudienceIds } from '@core/features/audiences/requests';
import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { useAuth } from '@core/features/auth/selectors';
import { inNetworkSelector, selectUnitUuid } from '@core/features/residence/selectors';
import { useSelector } from 'react-redux';
import type { MemberContext } from './update-targeting';

const EMPLOYEE_GROUP = 'Employees';
const NO_AUDIENCES: string[] = [];

/** What decides which updates a member is offered. */
export function useMemberContext(): MemberContext {
  const { isAuthenticated } = useAuth();
  const { groups } = useSelector(idTokenInfoSelector).claims;
  const { audienceIds } = useAudienceIds({ skip: !isAuthenticated });
  const inNetwork = useSelector(inNetworkSelector);
  const hasHome = useSelector(selectUnitUuid) !== undefined;
  const isZelkEmployee = Array.isArray(groups) && groups.includes(EMPLOYEE_GROUP);
  return {
    isZelkEmployee,
    audienceIds: isAuthenticated ? audienceIds : NO_AUDIENCES,
    inNetwork,
    connected: isAuthenticated && hasHome,
  };
}
