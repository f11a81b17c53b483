import type { Wallet, WalletCreditCard } from '@core/features/wallet/types';
import { path } from '@core/services/network/path';
import { Svc } from './svc';
import { zelkApiSlice } from './zelk-api';

type Id = number | string;

/** An id that came by way of a route is a text. */
const isSame = (one: Id, other: Id) => String(one) === String(other);

export interface ManualBankAccount {
  achRouting: string;
  achAccount: string;
  subtype: string;
  nickname?: string;
}

/** What the member shared at their bank, as the bank-linking kit reports it. */
export interface PlaidAccountRequest {
  publicToken: string;
  selectedAccount?: SharedBankAccount;
  selectedAccounts: SharedBankAccount[];
  plaidAccountIds: string[];
  institutionId: string;
  institutionName: string;
  prevAttemptAccountId: string | null;
  flowType: 'CREATE' | 'UPDATE';
}

interface SharedBankAccount {
  id: string;
  name: string;
  /** Last digits. */
  mask: string;
  subtype: string;
}

/** What the service says of the two small deposits that prove an account. */
export type DepositStatus =
  'VERIFIED' | 'PENDING_MICRODEPOSIT_RTP' | 'PENDING_MICRODEPOSIT_ACH_HIGH_PRIORITY' | 'PENDING_MICRODEPOSIT_ACH';

const request = (method: 'get' | 'post' | 'put' | 'patch' | 'delete', url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.ZelkWallet,
  ...(body ? { body: { ...body } } : {}),
});

/**
 * For changes that show before the service has answered: the wallet may have been read again meanwhile, so that
 * neither the change nor its undoing can be the last word. And for all that may have been done though its answer was
 * lost.
 */
const readAgain = { invalidatesTags: ['Wallet'] } as const;

export const walletApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Wallet'] }).injectEndpoints({
  endpoints: (build) => ({
    getWallet: build.query<Wallet, void>({
      query: () => request('get', '/wallet'),
      // Every tab reads the wallet: a list that the service leaves out must not take the app down.
      transformResponse: (answer: Partial<Wallet>) => ({
        creditCards: [],
        bankAccounts: [],
        preFetchedCreditCards: [],
        ...answer,
      }),
      providesTags: ['Wallet'],
    }),

    removePreFetchedCreditCard: build.mutation<void, Id>({
      query: (cardId) => request('delete', path`/wallet/prefetched-cards/${cardId}`),
      ...readAgain,
      onQueryStarted(cardId, { dispatch, queryFulfilled }) {
        const edit = dispatch(
          walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
            wallet.preFetchedCreditCards = wallet.preFetchedCreditCards.filter(({ id }) => !isSame(id, cardId));
          }),
        );
        queryFulfilled.catch(edit.undo);
      },
    }),

    editBankAccountById: build.mutation<void, { id: Id; name?: string; defaultAccount?: boolean }>({
      query: ({ id, ...changes }) => request('patch', path`/wallet/bank-accounts/${id}`, changes),
      ...readAgain,
      onQueryStarted({ id, name, defaultAccount }, { dispatch, queryFulfilled }) {
        const edit = dispatch(
          walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
            for (const account of wallet.bankAccounts) {
              const isEdited = isSame(account.id, id);
              if (isEdited && name) account.name = name;
              if (defaultAccount) account.defaultAccount = isEdited;
            }
          }),
        );
        queryFulfilled.catch(edit.undo);
      },
    }),

    addManualBankAccount: build.mutation<{ id: number; verificationStatus: string }, { account: ManualBankAccount }>({
      query: ({ account }) => request('post', '/wallet/bank-accounts', { account }),
      ...readAgain,
    }),

    addPlaidAccount: build.mutation<void, PlaidAccountRequest>({
      query: (account) => request('post', '/plaid/account', account),
      ...readAgain,
    }),

    sendMicroDeposits: build.mutation<DepositStatus, { accountId: Id }>({
      query: ({ accountId }) => request('post', path`/wallet/bank-accounts/${accountId}/micro-deposits`, {}),
    }),

    verifyMicroDeposits: build.mutation<
      { verificationStatus: string; errorCode?: string },
      { accountId: Id; firstAmount: number; secondAmount: number }
    >({
      query: ({ accountId, ...amounts }) =>
        request('post', path`/wallet/bank-accounts/${accountId}/micro-deposits/verification`, amounts),
      async onQueryStarted({ accountId }, { dispatch, queryFulfilled }) {
        try {
          const { data } = await queryFulfilled;
          if (data.verificationStatus !== 'VERIFIED') return;
          dispatch(
            walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
              const account = wallet.bankAccounts.find(({ id }) => isSame(id, accountId));
              if (account) account.verificationStatus = 'VERIFIED';
            }),
          );
        } catch (error) {
          console.error('Failed to complete micro deposit verification:', error);
        }
      },
    }),

    removeBankAccount: build.mutation<void, { id: Id }>({
      query: ({ id }) => request('delete', path`/wallet/bank-accounts/${id}`),
      ...readAgain,
      onQueryStarted({ id: removed }, { dispatch, queryFulfilled }) {
        const edit = dispatch(
          walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
            wallet.bankAccounts = wallet.bankAccounts.filter(({ id }) => !isSame(id, removed));
          }),
        );
        queryFulfilled.catch(edit.undo);
      },
    }),

    removeCard: build.mutation<void, { id: Id }>({
      query: ({ id }) => request('delete', path`/wallet/cards/${id}`),
      ...readAgain,
      onQueryStarted({ id: removed }, { dispatch, queryFulfilled }) {
        const edit = dispatch(
          walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
            wallet.creditCards = wallet.creditCards.filter(({ id }) => !isSame(id, removed));
          }),
        );
        queryFulfilled.catch(edit.undo);
      },
    }),

    /** The card's purchases earn points for this member from now on, and for nobody else. */
    switchEarnings: build.mutation<void, { cardToken: string; cardLastFour: string; cardNickname: string }>({
      query: (card) => request('post', '/wallet/cards/earnings', card),
      ...readAgain,
    }),

    updateCardMembershipStatus: build.mutation<void, { cardId: string; isMembershipLinked: boolean }>({
      query: ({ cardId, isMembershipLinked }) =>
        request('put', path`/wallet/cards/${cardId}/membership`, { isMembershipLinked }),
      ...readAgain,
      onQueryStarted({ cardId, isMembershipLinked }, { dispatch, queryFulfilled }) {
        const edit = dispatch(
          walletApi.util.updateQueryData('getWallet', undefined, (wallet) => {
            const card = wallet.creditCards.find(({ uuid }: WalletCreditCard) => uuid === cardId);
            if (card) card.isMembershipLinked = isMembershipLinked;
          }),
        );
        queryFulfilled.catch(edit.undo);
      },
    }),
  }),
});

export const {
  useGetWalletQuery,
  useRemovePreFetchedCreditCardMutation,
  useEditBankAccountByIdMutation,
  useAddManualBankAccountMutation,
  useAddPlaidAccountMutation,
  useSendMicroDepositsMutation,
  useVerifyMicroDepositsMutation,
  useRemoveBankAccountMutation,
  useRemoveCardMutation,
  useSwitchEarningsMutation,
  useUpdateCardMembershipStatusMutation,
} = walletApi;
