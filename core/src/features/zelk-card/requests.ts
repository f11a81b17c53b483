/**
 * The card service. A feature injects its own endpoints into `zelkCardServicingApi`. Paths are
 * `/zelk-card/cards/{cardId}/…` for one card and `/zelk-card/cards/{cardId}/account/…` for its credit account.
 */
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { isRecord } from '@core/services/utilities/is-record';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { Svc } from '@core/services-query/svc';
import { ZelkApiSliceTags } from '@core/services-query/tags';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import type {
  CardAccount,
  CardAccountAttributes,
  CardAccountSetting,
  CardMoney,
  CardProductDesign,
  CardProductList,
  CardStatement,
  UserAction,
  ZelkCard,
} from './types';
import { CardStatus } from './vocabulary';

export interface CardArgs {
  cardId: string;
}

export interface CardListArgs {
  cardType?: string;
  /** "ACCOUNT" adds the cards of the member's authorized users. */
  scope?: string;
}

export const cardRequest = (method: ApiRequestArgs['method'], url: string, body?: object) => ({
  method,
  url,
  auth: true,
  svc: Svc.Card,
  ...(body ? { body: { ...body } } : {}),
});

/** Only the parameters that have a value, and no parameter set at all when none has. */
export function optionalParams(values: Record<string, string | number | undefined>) {
  const given = Object.entries(values).filter(([, value]) => value);
  return given.length > 0 ? { params: Object.fromEntries(given) } : {};
}

const amountSchema: s.Schema<number> = (value, at) =>
  s.number(typeof value === 'string' && value.trim() !== '' ? Number(value) : value, at);

export const moneySchema = s.object<CardMoney>({ amount: amountSchema });

const cardSchema = s.object<ZelkCard>({
  cardId: s.string,
  accountId: s.string,
  cardStatus: s.string,
  monthlyLimit: s.optional(moneySchema),
  monthlyAvailable: s.optional(moneySchema),
});

const accountWith = (statementAmount: s.Schema<CardMoney>) =>
  s.object<CardAccount>({
    currentBalance: moneySchema,
    availableCredit: s.dispensable(moneySchema),
    remainingStatementBalance: statementAmount,
    minimumPaymentDue: statementAmount,
    overdueAmount: s.optional(moneySchema),
    purchaseAprPct: s.dispensable(s.number),
    paymentDueDate: s.optional(s.dateString),
  });
const billedAccountSchema = accountWith(moneySchema);
/** A new card has no statement of which anything could be left to pay. */
const newAccountSchema = accountWith(s.withDefault(moneySchema, { amount: 0, currencyCode: 'USD' }));

const accountSchema: s.Schema<CardAccount> = (value, at) =>
  (isRecord(value) && value.paymentDueDate ? billedAccountSchema : newAccountSchema)(value, at);

const statementSchema = s.object<CardStatement>({
  statementId: s.string,
  startDate: s.dateString,
  endDate: s.dateString,
  statementBalance: moneySchema,
});

const productSchema = s.object<CardProductList['products'][number]>({
  cardProduct: s.string,
  designs: s.withDefault(s.list(s.object<CardProductDesign>({ orderCost: s.optional(moneySchema) })), []),
});

/** Every purchase in the app may change the points, so it invalidates this tag. It may also be charged to the card. */
export const PURCHASE_TAG = ZelkApiSliceTags.LOYALTY_AVAILABLE_POINTS;

/** Whatever changes the card's balance invalidates these. The member's activity lists it, and is read with the points. */
export const CARD_BALANCE_TAGS = ['cardAccount', 'cardTransactions', PURCHASE_TAG] as const;

const CARD_TAGS = [
  'cards',
  'cardDetails',
  'cardAccountAttributes',
  'cardAccountSettings',
  'userActions',
  'notificationPreferences',
  'Wallet',
  ...CARD_BALANCE_TAGS,
] as const;

const showStatus = (cardStatus: CardStatus) =>
  editAtOnce(
    ({ cardId }: CardArgs): CacheEdit =>
      zelkCardServicingApi.util.updateQueryData('getZelkCard', { cardId }, (card) => {
        card.cardStatus = cardStatus;
      }),
  );

export const zelkCardServicingApi = zelkApiSlice.enhanceEndpoints({ addTagTypes: CARD_TAGS }).injectEndpoints({
  endpoints: (build) => ({
    getZelkCards: build.query<ZelkCard[], CardListArgs | undefined>({
      query: (args) => ({
        ...cardRequest('get', '/zelk-card/cards'),
        ...optionalParams({ cardType: args?.cardType, scope: args?.scope }),
        schema: s.list(cardSchema),
      }),
      providesTags: ['cards'],
    }),

    getZelkCard: build.query<ZelkCard, CardArgs>({
      query: ({ cardId }) => ({ ...cardRequest('get', path`/zelk-card/cards/${cardId}`), schema: cardSchema }),
      // What an authorized user has left this month changes, too. A refused purchase may be the first to tell of a freeze.
      providesTags: ['cardDetails', PURCHASE_TAG],
    }),

    // Both refetch after a failure too: a request whose response was lost may still have been carried out.
    freezeCard: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('post', path`/zelk-card/cards/${cardId}/freeze`, {}),
      ...showStatus(CardStatus.FROZEN),
      invalidatesTags: ['cards', 'cardDetails'],
    }),

    unfreezeCard: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('post', path`/zelk-card/cards/${cardId}/unfreeze`, {}),
      ...showStatus(CardStatus.ACTIVE),
      invalidatesTags: ['cards', 'cardDetails'],
    }),

    getCardAccount: build.query<CardAccount, CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account`),
        schema: accountSchema,
      }),
      providesTags: ['cardAccount', PURCHASE_TAG],
    }),

    getCardStatements: build.query<CardStatement[], CardArgs & { startDate?: string; endDate?: string }>({
      query: ({ cardId, startDate, endDate }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/statements`),
        ...optionalParams({ startDate, endDate }),
        schema: s.withDefault(s.list(statementSchema), []),
      }),
    }),

    getCardAccountAttributes: build.query<CardAccountAttributes, void>({
      query: () => cardRequest('get', '/zelk-card/cards/account/attributes'),
      providesTags: ['cardAccountAttributes'],
    }),

    getZelkCardAccountSettings: build.query<CardAccountSetting[], CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/account/settings`),
        schema: s.withDefault(s.list(s.object({ key: s.string, value: s.string })), []),
      }),
      providesTags: ['cardAccountSettings'],
    }),

    getCardProducts: build.query<CardProductList, void>({
      query: () => ({
        ...cardRequest('get', '/zelk-card/cards/products'),
        schema: s.object<CardProductList>({ products: s.withDefault(s.list(productSchema), []) }),
      }),
    }),

    getUserActions: build.query<UserAction[], CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/user-actions`),
        schema: s.withDefault(s.list(s.object({ actionType: s.string })), []),
      }),
      providesTags: ['userActions'],
    }),

    completeUserAction: build.mutation<void, UserAction>({
      query: ({ cardId, actionType }) =>
        cardRequest('post', path`/zelk-card/cards/${cardId}/user-actions`, { actionType }),
      invalidatesTags: ['userActions'],
      // The card page offers what is left to do above its other controls, which move up once nothing is.
      ...editOnSuccess(
        (action: UserAction): CacheEdit =>
          zelkCardServicingApi.util.updateQueryData('getUserActions', { cardId: action.cardId }, (done) => {
            done.push(action);
          }),
      ),
    }),
  }),
});

export const {
  useGetZelkCardsQuery,
  useGetZelkCardQuery,
  useLazyGetZelkCardQuery,
  useFreezeCardMutation,
  useUnfreezeCardMutation,
  useGetCardAccountQuery,
  useGetCardStatementsQuery,
  useGetCardAccountAttributesQuery,
  useGetZelkCardAccountSettingsQuery,
  useLazyGetZelkCardAccountSettingsQuery,
  useGetCardProductsQuery,
  useGetUserActionsQuery,
  useCompleteUserActionMutation,
} = zelkCardServicingApi;
