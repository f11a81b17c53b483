import {
  useLazyGetVirtualAccountConfigQuery,
  useLazyGetVirtualAccountQuery,
  useUpdateVirtualAccountMutation,
  type VirtualAccount,
} from '@core/features/virtual-account/requests';

/** Changes the member's virtual account and reads it again. Fails with the service's error record. */
export function useUpdateVirtualAccountRTKQ() {
  const [update, { isLoading }] = useUpdateVirtualAccountMutation();
  const [readAccount] = useLazyGetVirtualAccountQuery();
  const [readConfig] = useLazyGetVirtualAccountConfigQuery();
  return {
    isLoading,
    async updateVaccount(settings: VirtualAccount): Promise<void> {
      const result = await update(settings);
      if (result.error) throw result.error;
      await Promise.allSettled([readAccount(), readConfig()]);
    },
  };
}
