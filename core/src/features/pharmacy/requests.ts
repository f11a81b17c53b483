import { isNotFound } from '@core/services/errors/error-checks';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { IDEMPOTENCY_KEY } from '@core/services/submission/sent-requests';
import { toInstant } from '@core/services/time/date-time';
import { sortBy } from '@core/services/utilities/sort-by';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { type Send, sendChange } from '@core/services-query/send-change';
import { Svc } from '@core/services-query/svc';
import type { ApiRequestArgs } from '@core/services-query/types';
import { zelkApiSlice } from '@core/services-query/zelk-api';
import { getDeviceTimezone, getEligibleCents, hasAutoClaimConsent } from './rules';
import type {
  AutoClaimConsent,
  AutoClaimConsentType,
  HsaFsaClaimRequest,
  OnboardedTpaUser,
  PharmacyItem,
  PharmacyTransaction,
  PharmacyTransactionList,
  TpaRecord,
} from './types';

const itemsSchema = s.array(
  s.object<PharmacyItem>({
    id: s.string,
    name: s.string,
    amountCents: s.number,
    imageUrl: s.nullable(s.string),
    transferableAmountCents: s.optional(s.number),
  }),
);

type TransactionFields = Omit<PharmacyTransaction, 'hsaFsaTransferableAmountCents'> &
  Partial<Pick<PharmacyTransaction, 'hsaFsaTransferableAmountCents'>>;

const transactionFields = s.object<TransactionFields>({
  id: s.string,
  transactionTime: s.dateString,
  claimSubmittedTime: s.optional(s.dateString),
  transactionAmountCents: s.number,
  hsaFsaTransferableAmountCents: s.optional(s.number),
  transferableItems: s.withDefault(itemsSchema, []),
  transferredItems: s.withDefault(itemsSchema, []),
  nonTransferableItems: s.withDefault(itemsSchema, []),
  originalPaymentCardId: s.number,
  location: s.string,
  claimStatus: s.optional(s.string),
  claimRequestId: s.optional(s.string),
  instantClaimFeeCents: s.optional(s.number),
});

/** Without its eligible total, a purchase with eligible items would read as one of $0.00. */
const transactionSchema: s.Schema<PharmacyTransaction> = (value, path) => {
  const transaction = transactionFields(value, path);
  const { hsaFsaTransferableAmountCents, transferableItems, transferredItems } = transaction;
  return {
    ...transaction,
    hsaFsaTransferableAmountCents:
      hsaFsaTransferableAmountCents ?? getEligibleCents([...transferableItems, ...transferredItems]),
  };
};

const readTransactions = s.list(transactionSchema);

/** Newest first, whatever the service's order: the wallet shows only the first few. */
const transactionsSchema: s.Schema<PharmacyTransaction[]> = (value, path) =>
  sortBy(readTransactions(value, path), ({ transactionTime }) => -toInstant(transactionTime));

const onboardedUserSchema = s.object<OnboardedTpaUser>({
  tpaName: s.string,
  logo: s.optional(s.string),
  subType: s.optional(s.string),
  bankAccount: s.optional(s.string),
  planStartDate: s.dispensable(s.dateString),
  balanceCents: s.optional(s.number),
});

const tpaSchema = s.object<TpaRecord>({
  tpaId: s.string,
  name: s.string,
  subTypes: s.withDefault(s.list(s.object({ insuranceType: s.string })), []),
  requiredFields: s.optional(s.array(s.string)),
});

const consentSchema = s.object<AutoClaimConsent>({
  autoClaimSubmissionConsentProvided: s.optional(s.boolean),
  traditionalAutoClaimConsent: s.optional(s.object({ consentProvided: s.boolean })),
  instantAutoClaimConsent: s.optional(s.object({ consentProvided: s.boolean, hsaFsaCardId: s.optional(s.number) })),
});

const service = { auth: true, svc: Svc.Merchant };

interface SentClaim extends HsaFsaClaimRequest {
  /** One for each claim, kept until the service has given a definite answer. */
  requestId: string;
  timezone?: string;
}

/** A profile as an administrator asks for it, beside the plan kind. */
export interface BeneficiaryProfileRequest {
  userId: string;
  tpaId: string;
  insuranceType?: string;
  profile: Record<string, string>;
}

const onboardedUserRequest = (userId: string) =>
  ({
    ...service,
    method: 'get',
    url: path`/pharmacy/hsafsa/users/${userId}`,
    schema: s.nullable(onboardedUserSchema),
  }) as const;

const consentRequest = {
  ...service,
  method: 'get',
  url: '/pharmacy/hsafsa/claim/consent',
  schema: consentSchema,
} as const;

interface GivenConsent {
  type?: AutoClaimConsentType;
  /** The card whose purchases are claimed at once. */
  hsaFsaCardId?: number;
}

/** Gives or withdraws a consent. If the response was lost, the service knows which it holds. */
const changeConsent = (
  send: Send,
  change: Pick<ApiRequestArgs, 'method' | 'url' | 'body'>,
  { type, hsaFsaCardId, isGiven }: GivenConsent & { type: AutoClaimConsentType; isGiven: boolean },
) =>
  sendChange<unknown>(send, { ...service, ...change }, async () => {
    const held = (await send(consentRequest)).data as AutoClaimConsent | undefined;
    const isOtherCard = hsaFsaCardId && held?.instantAutoClaimConsent?.hsaFsaCardId !== hsaFsaCardId;
    return held && !isOtherCard && hasAutoClaimConsent(held, type) === isGiven && { data: null };
  });

/** As the wallet lists them. */
export const ALL_PURCHASES = { allClaimStatuses: true };

const TRANSACTIONS = 'PharmacyTransactions';
const CONSENT = 'AutoClaimConsent';
const WALLET = 'Wallet';
const ADMINISTRATOR = 'OnboardedTpaUser';

export const pharmacyApi = zelkApiSlice
  .enhanceEndpoints({ addTagTypes: [TRANSACTIONS, CONSENT, ADMINISTRATOR, WALLET] })
  .injectEndpoints({
    endpoints: (build) => ({
      getPharmacyTransactions: build.query<
        PharmacyTransactionList,
        { allClaimStatuses?: boolean; timezone?: string } | undefined
      >({
        query: (options) => ({
          ...service,
          method: 'get',
          url: '/pharmacy/transactions',
          params: {
            ...(options?.allClaimStatuses && { allClaimStatuses: 'true' }),
            timezone: options?.timezone ?? getDeviceTimezone(),
          },
          schema: s.object<PharmacyTransactionList>({
            pharmacyTransactions: s.withDefault(transactionsSchema, []),
          }),
        }),
        providesTags: [TRANSACTIONS],
      }),

      getPharmacyTransactionById: build.query<PharmacyTransaction, { transactionId: string; timezone?: string }>({
        query: ({ transactionId, timezone = getDeviceTimezone() }) => ({
          ...service,
          method: 'get',
          url: path`/pharmacy/transactions/${transactionId}`,
          params: { timezone },
          schema: transactionSchema,
        }),
        providesTags: [TRANSACTIONS],
        ...editOnSuccess((_: { transactionId: string }, purchase: PharmacyTransaction) => showPurchase(purchase)),
      }),

      /** Moves money: call it through `useSubmission`, whose key is the `requestId`. */
      createHsaFsaClaimTransactionV2: build.mutation<unknown, SentClaim>({
        query: ({ timezone = getDeviceTimezone(), ...claim }) => ({
          ...service,
          method: 'post',
          url: '/pharmacy/v2/hsafsa/claim/transactions',
          body: { ...claim, timezone },
          extraHeaders: { [IDEMPOTENCY_KEY]: claim.requestId },
        }),
        // A conflict means that the purchase has changed. After a success or a lost response, the caller looks it up.
        invalidatesTags: (_, error) => (error?.status === 409 ? [TRANSACTIONS] : []),
      }),

      getAutoClaimSubmissionConsent: build.query<AutoClaimConsent, void>({
        query: () => consentRequest,
        // Consent to instant claims ends with its card.
        providesTags: [CONSENT, WALLET],
      }),

      createAutoClaimSubmissionConsent: build.mutation<unknown, GivenConsent>({
        queryFn({ type = 'traditional', hsaFsaCardId }, _api, _options, send) {
          const body = { type, ...(hsaFsaCardId !== undefined && { hsaFsaCardId }) };
          return changeConsent(send, { method: 'post', url: consentRequest.url, body }, { ...body, isGiven: true });
        },
        invalidatesTags: [CONSENT],
        ...editAtOnce(({ type, hsaFsaCardId }: GivenConsent) =>
          editConsent(type, { consentProvided: true, ...(hsaFsaCardId && { hsaFsaCardId }) }),
        ),
      }),

      revokeAutoClaimSubmissionConsent: build.mutation<unknown, { type?: AutoClaimConsentType }>({
        queryFn({ type = 'traditional' }, _api, _options, send) {
          const url = path`/pharmacy/hsafsa/claim/consent/${type}`;
          return changeConsent(send, { method: 'delete', url }, { type, isGiven: false });
        },
        invalidatesTags: [CONSENT],
        ...editAtOnce(({ type }: { type?: AutoClaimConsentType }) => editConsent(type, { consentProvided: false })),
      }),

      getListTpas: build.query<TpaRecord[], void>({
        query: () => ({
          ...service,
          method: 'get',
          url: '/pharmacy/hsafsa/administrators',
          schema: s.list(tpaSchema),
        }),
      }),

      /** `null` for a member without a linked administrator. */
      getOnboardedUser: build.query<OnboardedTpaUser | null, { userId: string }>({
        query: ({ userId }) => onboardedUserRequest(userId),
        providesTags: [ADMINISTRATOR],
      }),

      linkTpaUser: build.mutation<unknown, BeneficiaryProfileRequest>({
        query: ({ userId, ...body }) => ({
          ...service,
          method: 'post',
          url: path`/pharmacy/hsafsa/users/${userId}`,
          body,
        }),
        invalidatesTags: [ADMINISTRATOR, TRANSACTIONS],
      }),

      /** Supplies what the administrator still needs. */
      completeTpaUser: build.mutation<unknown, Pick<BeneficiaryProfileRequest, 'userId' | 'profile'>>({
        query: ({ userId, ...body }) => ({
          ...service,
          method: 'patch',
          url: path`/pharmacy/hsafsa/users/${userId}`,
          body,
        }),
        invalidatesTags: [ADMINISTRATOR, TRANSACTIONS],
      }),

      /** Also ends the automatic claims on the account. */
      unlinkTpaUser: build.mutation<unknown, { userId: string }>({
        queryFn: ({ userId }, _api, _options, send) =>
          sendChange(send, { ...service, method: 'delete', url: path`/pharmacy/hsafsa/users/${userId}` }, async () => {
            const { data, error } = await send(onboardedUserRequest(userId));
            return (error ? isNotFound(error) : !data) && { data: null };
          }),
        invalidatesTags: [ADMINISTRATOR, CONSENT],
        ...editOnSuccess(showUnlinked),
      }),
    }),
  });

/** In the list, which may be older and would still offer a purchase that has been claimed. */
export function showPurchase(purchase: Pick<PharmacyTransaction, 'id'> & Partial<PharmacyTransaction>): CacheEdit {
  return pharmacyApi.util.updateQueryData('getPharmacyTransactions', ALL_PURCHASES, ({ pharmacyTransactions }) => {
    const listed = pharmacyTransactions.find(({ id }) => id === purchase.id);
    if (listed) Object.assign(listed, purchase);
  });
}

function showUnlinked({ userId }: { userId: string }): CacheEdit {
  return pharmacyApi.util.updateQueryData('getOnboardedUser', { userId }, () => null);
}

/** Shows a change of consent at once. */
const editConsent = (
  type: AutoClaimConsentType = 'traditional',
  change: { consentProvided: boolean; hsaFsaCardId?: number },
): CacheEdit =>
  pharmacyApi.util.updateQueryData('getAutoClaimSubmissionConsent', undefined, (consent) => {
    if (type === 'instant') {
      consent.instantAutoClaimConsent = { ...consent.instantAutoClaimConsent, ...change };
      return;
    }
    consent.traditionalAutoClaimConsent = { ...consent.traditionalAutoClaimConsent, ...change };
    consent.autoClaimSubmissionConsentProvided = change.consentProvided;
  });

export const {
  useGetPharmacyTransactionsQuery,
  useGetPharmacyTransactionByIdQuery,
  useCreateHsaFsaClaimTransactionV2Mutation,
  useGetAutoClaimSubmissionConsentQuery,
  useCreateAutoClaimSubmissionConsentMutation,
  useRevokeAutoClaimSubmissionConsentMutation,
  useGetListTpasQuery,
  useGetOnboardedUserQuery,
  useUnlinkTpaUserMutation,
} = pharmacyApi;
