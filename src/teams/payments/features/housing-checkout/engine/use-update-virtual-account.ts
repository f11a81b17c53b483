import {
  useLazyGetVirtualAccountConfigQuery,
  useLazyGetVirtualAccountQuery,
  useUpdateVirtualAccountMutation,
  type VirtualAccount,
} from '@core/features/virtual-account/requests';
import { getZelkError } from '@core/services/errors/readers';
import { isPlainRefusal } from '@core/services/submission/outcome';

/** A switch that the record leaves out is off. */
const holds = (account: VirtualAccount, settings: VirtualAccount) =>
  (Object.keys(settings) as (keyof VirtualAccount)[]).every(
    (name) => settings[name] === undefined || String(settings[name]) === String(account[name] ?? false),
  );

/**
 * Changes the member's virtual account and reads it again. Fails with the service's error record, but not for a lost
 * response to a change that was made: the account then draws on what the member chose.
 */
export function useUpdateVirtualAccountRTKQ() {
  const [update, { isLoading }] = useUpdateVirtualAccountMutation();
  const [readAccount] = useLazyGetVirtualAccountQuery();
  const [readConfig] = useLazyGetVirtualAccountConfigQuery();
  return {
    isLoading,
    async updateVaccount(settings: VirtualAccount): Promise<void> {
      const { error } = await update(settings);
      const { status, code } = getZelkError(error);
      if (error && isPlainRefusal(status, code)) throw error;
      const [read] = await Promise.allSettled([readAccount(), readConfig()]);
      const account = read.status === 'fulfilled' && !read.value.isError ? read.value.data : undefined;
      if (error && !(account && holds(account, settings))) throw error;
    },
  };
}
