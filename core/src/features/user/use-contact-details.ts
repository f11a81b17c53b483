import { idTokenInfoSelector } from '@core/features/auth/member-claims';
import { useSelector } from 'react-redux';
import { useUser } from './use-user';

/** How the member can be reached. For a while after a change, the token still names the former address or number. */
export function useContactDetails(): { email: string; phoneNumber: string } {
  const { email, phoneNumber } = useUser();
  const claims = useSelector(idTokenInfoSelector);
  return { email: email || (claims.email ?? ''), phoneNumber: phoneNumber || (claims.phoneNumber ?? '') };
}
