import { BankErrors } from '@core/services/errors/zelk-error-codes';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { type Send, sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { isDepositPending } from './bank-accounts';
import { checkIsZelkCreditCard } from './item-tests';
import type { Wallet, WalletBankAccount, WalletCreditCard } from './types';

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

interface AccountEdit {
  id: Id;
  name?: string;
  defaultAccount?: boolean;
}

interface MembershipLink {
  cardId: string;
  isMembershipLinked: boolean;
}

const cardFields = s.object<WalletCreditCard>({
  id: s.number,
  uuid: s.string,
  brand: s.string,
  cardNumberLastFour: s.string,
  alias: s.optional(s.string),
  // Tells a card from other accounts, and the program's own from the rest.
  issuer: s.string,
});

const cardSchema: s.Schema<WalletCreditCard> = (value) => {
  const card = cardFields(value);
  // The flag may be missing, and many places read it alone.
  return checkIsZelkCreditCard(card) ? { ...card, isZelkCard: true } : card;
};

const accountFields = s.object<Wallet>({
  creditCards: s.list(cardSchema),
  bankAccounts: s.list(s.object({ id: s.number, name: s.string, achAccount: s.string, verificationStatus: s.string })),
});

const suggestionFields = s.object<Wallet>({ preFetchedCreditCards: s.withDefault(s.list(cardSchema), []) });

const walletSchema: s.Schema<Wallet> = (value) => {
  const before = s.countLeftOut();
  const wallet = accountFields(value);
  const isIncomplete = s.countLeftOut() > before;
  // The wallet is complete without its suggestions.
  return { ...suggestionFields(wallet), ...(isIncomplete && { isIncomplete }) };
};

const request = (method: 'get' | 'post' | 'put' | 'patch' | 'delete', url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.ZelkWallet,
  ...(body ? { body: { ...body } } : {}),
});

const walletRequest = { ...request('get', '/wallet'), schema: walletSchema };

/** Sends a change of the wallet. If its response was lost, `isMade` tells from the wallet whether it was made. */
const changeWallet = (send: Send, change: ReturnType<typeof request>, isMade: (wallet: Wallet) => boolean) =>
  sendChange<void>(send, change, async () => {
    const { data } = await send(walletRequest);
    return data !== undefined && isMade(data as Wallet) && { data: undefined };
  });

const readKnownAccounts = (state: unknown) => walletApi.endpoints.getWallet.select()(state as never).data?.bankAccounts;

/**
 * The bank accounts that the wallet has gained. `known` are those from before the change was sent: the wallet may be read
 * again while its response is awaited. Nothing where it was never read.
 */
async function findNewAccounts(send: Send, known?: WalletBankAccount[]): Promise<WalletBankAccount[]> {
  const { data } = await send(walletRequest);
  if (!known || !data) return [];
  return (data as Wallet).bankAccounts.filter(({ id }) => known.every((account) => account.id !== id));
}

async function findBankAccount(send: Send, accountId: Id): Promise<WalletBankAccount | undefined> {
  const { data } = await send(walletRequest);
  return (data as Wallet | undefined)?.bankAccounts.find(({ id }) => isSame(id, accountId));
}

const editWallet = (edit: (wallet: Wallet) => void): CacheEdit =>
  walletApi.util.updateQueryData('getWallet', undefined, edit);

const showEarningHere = ({ cardToken }: { cardToken: string }) =>
  editWallet(({ creditCards }) => {
    const card = creditCards.find(({ cardNumber }) => cardNumber === cardToken);
    if (card) card.earnsElsewhere = false;
  });

/** Refetches after success and failure alike: a refetch may have raced an optimistic update. */
const refetchWallet = { invalidatesTags: ['Wallet'] } as const;

export const walletApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: ['Wallet'] }).injectEndpoints({
  endpoints: (build) => ({
    getWallet: build.query<Wallet, void>({
      query: () => walletRequest,
      providesTags: ['Wallet'],
    }),

    removePreFetchedCreditCard: build.mutation<void, Id>({
      queryFn: (cardId, _api, _options, send) =>
        changeWallet(send, request('delete', path`/wallet/prefetched-cards/${cardId}`), ({ preFetchedCreditCards }) =>
          preFetchedCreditCards.every(({ id }) => !isSame(id, cardId)),
        ),
      ...refetchWallet,
      ...editAtOnce((cardId: Id) =>
        editWallet((wallet) => {
          wallet.preFetchedCreditCards = wallet.preFetchedCreditCards.filter(({ id }) => !isSame(id, cardId));
        }),
      ),
    }),

    editBankAccountById: build.mutation<void, AccountEdit>({
      queryFn: ({ id: edited, ...changes }, _api, _options, send) =>
        changeWallet(send, request('patch', path`/wallet/bank-accounts/${edited}`, changes), ({ bankAccounts }) =>
          bankAccounts.some(
            ({ id, name, defaultAccount }) =>
              isSame(id, edited) &&
              (!changes.name || name === changes.name) &&
              (!changes.defaultAccount || defaultAccount === true),
          ),
        ),
      ...refetchWallet,
      ...editAtOnce(({ id, name, defaultAccount }: AccountEdit) =>
        editWallet((wallet) => {
          for (const account of wallet.bankAccounts) {
            const isEdited = isSame(account.id, id);
            if (isEdited && name) account.name = name;
            if (defaultAccount) account.defaultAccount = isEdited;
          }
        }),
      ),
    }),

    addManualBankAccount: build.mutation<
      Partial<{ id: number; verificationStatus: string }>,
      { account: ManualBankAccount }
    >({
      queryFn({ account }, { getState }, _options, send) {
        const known = readKnownAccounts(getState());
        const schema = s.receipt({ id: s.number, verificationStatus: s.string });
        const findAdded = async () => {
          const added = await findNewAccounts(send, known);
          const data = added.find(({ achAccount }) => account.achAccount.endsWith(achAccount));
          return data && { data };
        };
        const change = { ...request('post', '/wallet/bank-accounts', { account }), schema };
        return sendChange(send, change, findAdded, BankErrors.DUPLICATE_BANK_ACCOUNT);
      },
      ...refetchWallet,
    }),

    addPlaidAccount: build.mutation<void, PlaidAccountRequest>({
      queryFn(account, { getState }, _options, send) {
        const known = readKnownAccounts(getState());
        const findLinked = async () => {
          const { flowType, prevAttemptAccountId, selectedAccounts } = account;
          if (flowType === 'UPDATE') {
            const repaired = await findBankAccount(send, prevAttemptAccountId ?? '');
            return repaired && !repaired.plaidErrorCode && { data: undefined };
          }
          const added = await findNewAccounts(send, known);
          const isAdded = added.some(({ achAccount }) => selectedAccounts.some(({ mask }) => mask === achAccount));
          return isAdded && { data: undefined };
        };
        return sendChange(
          send,
          request('post', '/plaid/account', account),
          findLinked,
          BankErrors.DUPLICATE_BANK_ACCOUNT,
        );
      },
      ...refetchWallet,
    }),

    sendMicroDeposits: build.mutation<DepositStatus, { accountId: Id }>({
      queryFn: ({ accountId }, _api, _options, send) =>
        sendChange(send, request('post', path`/wallet/bank-accounts/${accountId}/micro-deposits`, {}), async () => {
          const status = (await findBankAccount(send, accountId))?.verificationStatus;
          return (status === 'VERIFIED' || isDepositPending(status)) && { data: status as DepositStatus };
        }),
      ...refetchWallet,
    }),

    verifyMicroDeposits: build.mutation<
      { verificationStatus: string; errorCode?: string },
      { accountId: Id; firstAmount: number; secondAmount: number }
    >({
      queryFn({ accountId, ...amounts }, _api, _options, send) {
        const url = path`/wallet/bank-accounts/${accountId}/micro-deposits/verification`;
        const schema = s.object({ verificationStatus: s.string });
        return sendChange(send, { ...request('post', url, amounts), schema }, async () => {
          const data = await findBankAccount(send, accountId);
          return data?.verificationStatus === 'VERIFIED' && { data };
        });
      },
      ...refetchWallet,
      async onQueryStarted({ accountId }, { dispatch, queryFulfilled }) {
        try {
          const { data } = await queryFulfilled;
          if (data.verificationStatus !== 'VERIFIED') return;
          dispatch(
            editWallet((wallet) => {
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
      queryFn: ({ id: removed }, _api, _options, send) =>
        changeWallet(
          send,
          request('delete', path`/wallet/bank-accounts/${removed}`),
          ({ bankAccounts, isIncomplete }) => !isIncomplete && bankAccounts.every(({ id }) => !isSame(id, removed)),
        ),
      ...refetchWallet,
      ...editAtOnce(({ id: removed }: { id: Id }) =>
        editWallet((wallet) => {
          wallet.bankAccounts = wallet.bankAccounts.filter(({ id }) => !isSame(id, removed));
        }),
      ),
    }),

    removeCard: build.mutation<void, { id: Id }>({
      queryFn: ({ id: removed }, _api, _options, send) =>
        changeWallet(
          send,
          request('delete', path`/wallet/cards/${removed}`),
          ({ creditCards, isIncomplete }) => !isIncomplete && creditCards.every(({ id }) => !isSame(id, removed)),
        ),
      ...refetchWallet,
      ...editAtOnce(({ id: removed }: { id: Id }) =>
        editWallet((wallet) => {
          wallet.creditCards = wallet.creditCards.filter(({ id }) => !isSame(id, removed));
        }),
      ),
    }),

    /** The card's purchases earn points for this member from now on, and for nobody else. */
    switchEarnings: build.mutation<void, { cardToken: string; cardLastFour: string; cardNickname: string }>({
      queryFn: (card, _api, _options, send) =>
        changeWallet(send, request('post', '/wallet/cards/earnings', card), ({ creditCards }) =>
          creditCards.some(({ cardNumber, earnsElsewhere }) => cardNumber === card.cardToken && !earnsElsewhere),
        ),
      ...refetchWallet,
      ...editOnSuccess(showEarningHere),
    }),

    updateCardMembershipStatus: build.mutation<void, MembershipLink>({
      queryFn: ({ cardId, isMembershipLinked }, _api, _options, send) =>
        changeWallet(
          send,
          request('put', path`/wallet/cards/${cardId}/membership`, { isMembershipLinked }),
          ({ creditCards }) =>
            creditCards.some((card) => card.uuid === cardId && Boolean(card.isMembershipLinked) === isMembershipLinked),
        ),
      ...refetchWallet,
      ...editAtOnce(({ cardId, isMembershipLinked }: MembershipLink) =>
        editWallet((wallet) => {
          const card = wallet.creditCards.find(({ uuid }: WalletCreditCard) => uuid === cardId);
          if (card) card.isMembershipLinked = isMembershipLinked;
        }),
      ),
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
