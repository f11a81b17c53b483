import { normalizeLpId } from '@core/features/fitness/brands';
import { isSoulCycle } from '@core/features/fitness/rules';
import { navigate } from '@core/services/navigation/navigation-ref';
import { useGetFitnessPartnerAccountQuery } from '../requests';

/** The member's account at a studio that books only for members of its own. */
export function useFitnessPartnerAccount(brand: string) {
  const isNeeded = isSoulCycle(brand);
  const args = { brand: normalizeLpId(brand) };
  const { currentData: account, isError, refetch } = useGetFitnessPartnerAccountQuery(args, { skip: !isNeeded });
  const link = () => navigate('FitnessAccountLink', args);

  return {
    isNeeded,
    isLoading: isNeeded && !account && !isError,
    email: account?.email,
    /** For a studio that has just refused the account, whatever was known of it: are its terms all that's missing? */
    async areTermsMissing(): Promise<boolean> {
      const { data } = await refetch();
      return Boolean(data?.email && data.termsToAccept);
    },
    link,
    /** Opens what the member has to do first, if anything, and says whether it did. */
    startMissingStep(): boolean {
      if (!isNeeded) return false;
      // Without an answer, the service still refuses a booking that lacks something.
      if (!account) {
        if (isError) void refetch();
        return false;
      }
      if (!account.email) link();
      else if (account.termsToAccept) navigate('SCTermsAndConditionsScreen', args);
      else return false;
      return true;
    },
  };
}
