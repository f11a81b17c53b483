import { useMemberProfile } from '@core/features/account/use-member-profile';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import { pushService } from '@platform/push';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

function Records() {
  useMemberProfile();
  useGetDefaultHomeLocationQuery();
  // Some alerts are on from the start, and a phone shows none before its owner has allowed them.
  useEffect(() => void pushService.requestPermission().catch(() => {}), []);
  return null;
}

/**
 * Forms fill in the member's email and phone, which a session that goes on after a start doesn't hold. And every search
 * begins around their home, also after they have moved, whichever screen they open first.
 */
export const MemberRecords = () => useSelector(isAuthenticatedSelector) && <Records />;
