import type { BeneficiaryProfileRequest } from '@core/features/pharmacy/requests';
import { pharmacyApi } from '@core/features/pharmacy/requests';
import { useHsaFsaRTKQ } from '@core/features/pharmacy/use-hsa-fsa';
import { useAppDispatch } from '@core/features/store/hooks';
import { selectUserId } from '@core/features/user/selectors';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { useSelector } from 'react-redux';

const { linkTpaUser, completeTpaUser, getOnboardedUser } = pharmacyApi.endpoints;

// Untracked, because the store would keep the member's Social Security number.
const UNTRACKED = { track: false };

/** Sends an administrator what it asks for. Both resolve to what went wrong, if anything. */
export function useProfileRequest() {
  const dispatch = useAppDispatch();
  const userId = useSelector(selectUserId) ?? '';
  const { userTPAData: linkedBefore } = useHsaFsaRTKQ();

  /** Reads the account, since the claim or order that needed it would ask for it once more. Resolves to what went wrong. */
  async function finish(error: unknown, text: string) {
    const { data: linked } = await dispatch(
      getOnboardedUser.initiate({ userId }, { forceRefetch: true, subscribe: false }),
    );
    // The answer may have got lost after the work.
    return !error || (linked && !linkedBefore) ? undefined : { message: getErrorMessage(error, text) };
  }

  return {
    async linkAccount(account: Omit<BeneficiaryProfileRequest, 'userId'>) {
      const { error } = await dispatch(linkTpaUser.initiate({ userId, ...account }, UNTRACKED));
      return finish(error, 'We couldn’t link your account. Check your details and try again.');
    },
    async completeAccount(profile: BeneficiaryProfileRequest['profile']) {
      const { error } = await dispatch(completeTpaUser.initiate({ userId, profile }, UNTRACKED));
      return finish(error, 'We couldn’t save your details. Check them and try again.');
    },
  };
}
