import { useMemberProfile } from '@core/features/account/use-member-profile';
import { getUserSuccess } from '@core/features/auth/actions';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDefaultHomeLocationQuery } from '@core/features/location/home-location';
import { useAppDispatch } from '@core/features/store/hooks';
import { useCurrentUserProfileQuery } from '@core/features/user/current-user';
import { pushService } from '@platform/push';
import { useEffect } from 'react';
import { useSelector } from 'react-redux';

function Records() {
  const dispatch = useAppDispatch();
  useMemberProfile();
  // The phone number is changed on the website, while the app stays open for days.
  const { data: profile } = useCurrentUserProfileQuery();
  useEffect(() => {
    if (profile) dispatch(getUserSuccess({ response: profile }));
  }, [dispatch, profile]);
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
