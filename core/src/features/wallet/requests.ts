import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { checkIsZelkCreditCard } from './item-tests';
import type { Wallet, WalletCreditCard } from './types';

type Id = number | string;

/** Ids from route parameters are strings. */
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

/** The status of the two micro-deposits that verify an account. */
export type DepositStatus =
  'VERIFIED' | 'PENDING_MICRODEPOSIT_RTP' | 'PENDING_MICRODEPOSIT_ACH_HIGH_PRIORITY' | 'PENDING_MICRODEPOSIT_ACH';

const cardFields = s.object<WalletCreditCard>({
  id: s.number,
  uuid: s.string,
  brand: s.string,
  cardNumberLastFour: s.string,
  alias: s.optional(s.string),
});

const cardSchema: s.Schema<WalletCreditCard> = (value) => {
  const card = cardFields(value);
  // The flag may be missing, and many places read it alone.
  return checkIsZelkCreditCard(card) ? { ...card, isZelkCard: true } : card;
};

const walletFields = s.object<Wallet>({
  creditCards: s.list(cardSchema),
  bankAccounts: s.list(s.object({ id: s.number, name: s.string, achAccount: s.string, verificationStatus: s.string })),
  // Only suggestions: the wallet is complete without them.
  preFetchedCreditCards: s.withDefault(s.list(cardSchema), []),
});

const walletSchema: s.Schema<Wallet> = (value) => {
  const before = s.countLeftOut();
  const wallet = walletFields(value);
  return s.countLeftOut() > before ? { ...wallet, isIncomplete: true } : wallet;
};

const request = (method: 'get' | 'post' | 'put' | 'patch' | 'delete', url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.ZelkWallet,
  ...(body ? { body: { ...body } } : {}),
});

/**
 * Refetches after success and failure alike: a refetch may have raced an optimistic update, and a write whose response
 * was lost may still have happened.
 */
const refetchWallet = { invalidatesTags: ['Wallet'] } as const;

export const walletApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Wallet'] }).injectEndpoints({
  endpoints: (build) => ({
    getWallet: build.query<Wallet, void>({
      query: () => ({ ...request('get', '/wallet'), schema: walletSchema }),
      providesTags: ['Wallet'],
    }),

    removePreFetchedCreditCard: build.mutation<void, Id>({
      query: (cardId) => request('delete', path`/wallet/prefetched-cards/${cardId}`),
      ...refetchWallet,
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
      ...refetchWallet,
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

    addManualBankAccount: build.mutation<
      Partial<{ id: number; verificationStatus: string }>,
      { account: ManualBankAccount }
    >({
      query: ({ account }) => ({
        ...request('post', '/wallet/bank-accounts', { account }),
        schema: s.receipt({ id: s.number, verificationStatus: s.string }),
      }),
      ...refetchWallet,
    }),

    addPlaidAccount: build.mutation<void, PlaidAccountRequest>({
      query: (account) => request('post', '/plaid/account', account),
      ...refetchWallet,
    }),

    sendMicroDeposits: build.mutation<DepositStatus, { accountId: Id }>({
      query: ({ accountId }) => request('post', path`/wallet/bank-accounts/${accountId}/micro-deposits`, {}),
    }),

    verifyMicroDeposits: build.mutation<
      { verificationStatus: string; errorCode?: string },
      { accountId: Id; firstAmount: number; secondAmount: number }
    >({
      query: ({ accountId, ...amounts }) => ({
        ...request('post', path`/wallet/bank-accounts/${accountId}/micro-deposits/verification`, amounts),
        schema: s.object({ verificationStatus: s.string }),
      }),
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
      ...refetchWallet,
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
      ...refetchWallet,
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
      ...refetchWallet,
    }),

    updateCardMembershipStatus: build.mutation<void, { cardId: string; isMembershipLinked: boolean }>({
      query: ({ cardId, isMembershipLinked }) =>
        request('put', path`/wallet/cards/${cardId}/membership`, { isMembershipLinked }),
      ...refetchWallet,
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
