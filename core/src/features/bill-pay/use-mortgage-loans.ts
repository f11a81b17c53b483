import { useHomeQuery } from '@core/features/residence/use-home-query';
import { useProperty } from '@core/features/residence/use-property';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type { MortgageLoan } from './types';

const loanSchema = s.object({
  id: s.string,
  billerName: s.withDefault(s.string, 'Your lender'),
  loanNumberLastFour: s.optional(s.string),
  suggestedPaymentCents: s.optional(s.number),
});

export const lenderLoansApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['LenderLoans'] }).injectEndpoints({
  endpoints: (build) => ({
    getLenderLoans: build.query<{ claimedLoans: MortgageLoan[] }, string>({
      query: (unitUuid) => ({
        method: 'get',
        url: path`/unit/${unitUuid}/rpps-loans`,
        auth: true,
        svc: Svc.Payment,
        schema: s.object({ claimedLoans: s.list(loanSchema) }),
      }),
      providesTags: ['LenderLoans'],
    }),
    /** Also turns off the loan's autopay. */
    removeLenderLoan: build.mutation<void, string>({
      query: (loanId) => ({ method: 'delete', url: path`/rpps/loans/${loanId}`, auth: true, svc: Svc.Payment }),
      invalidatesTags: ['LenderLoans'],
    }),
  }),
});

export const { useRemoveLenderLoanMutation } = lenderLoansApi;

/** The current home's loans with lenders outside the network. */
export function useMortgageLoans() {
  const { unitUuid = '', inNetwork } = useProperty();
  const query = lenderLoansApi.useGetLenderLoansQuery(unitUuid, {
    skip: !unitUuid || inNetwork,
    refetchOnFocus: true,
  });
  return {
    loansData: query.currentData,
    isLoadingLoans: query.isFetching && !query.currentData,
    error: query.error,
    /** For `QueryView`. */
    loansQuery: useHomeQuery(unitUuid, query),
  };
}

export function useMortgageLoan(loanId?: string) {
  const loans = useMortgageLoans();
  return { ...loans, loan: loans.loansData?.claimedLoans.find(({ id }) => id === loanId) };
}
