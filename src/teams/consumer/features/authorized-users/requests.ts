import type {
  AuthorizedUserInvitation,
  InvitedPerson,
  UserPermissions,
} from '@core/features/zelk-card/authorized-user-types';
import { type CardArgs, cardRequest, moneySchema, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import type { CardMoney } from '@core/features/zelk-card/types';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';

export interface InvitationArgs extends CardArgs {
  invitationId: string;
}

const spendSchema = s.object<CardMoney>({ amount: s.withDefault(s.number, 0) });

const invitationSchema = s.object<AuthorizedUserInvitation>({
  invitationId: s.withDefault(s.string, ''),
  firstName: s.string,
  lastName: s.string,
  dateOfBirth: s.withDefault(s.string, ''),
  status: s.string,
  currentMonthSettledSpend: s.optional(spendSchema),
  // Without them, the screen says that they can be set later.
  permissions: s.dispensable(
    s.object<UserPermissions>({
      canMakePurchases: s.boolean,
      monthlyLimit: s.optional(moneySchema),
      transactionLimit: s.optional(moneySchema),
    }),
  ),
});

export const {
  useGetAuthorizedUsersQuery,
  useCreateAuthorizedUserInvitationMutation,
  useUpdateAuthorizedUserInvitationMutation,
  useSendAuthorizedUserInvitationsMutation,
  useUpdateAuthorizedUserPermissionsMutation,
  useCheckAuthorizedUserActivationMutation,
} = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getAuthorizedUsers: build.query<AuthorizedUserInvitation[], CardArgs>({
      query: ({ cardId }) => ({
        ...cardRequest('get', path`/zelk-card/cards/${cardId}/authorized-users`),
        schema: s.list(invitationSchema),
      }),
      // The entries hold their users' cards, which activation and replacement change.
      providesTags: ['cards'],
    }),
    createAuthorizedUserInvitation: build.mutation<{ invitationId?: string }, CardArgs & InvitedPerson>({
      query: ({ cardId, ...person }) => ({
        ...cardRequest('post', path`/zelk-card/cards/${cardId}/authorized-users`, person),
        schema: s.receipt({ invitationId: s.string }),
      }),
      invalidatesTags: ['cards'],
    }),
    updateAuthorizedUserInvitation: build.mutation<unknown, InvitationArgs & InvitedPerson>({
      query: ({ cardId, invitationId, ...person }) =>
        cardRequest('put', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}`, person),
      invalidatesTags: ['cards'],
    }),
    /** Sends every unsent invitation of the card. */
    sendAuthorizedUserInvitations: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('post', path`/zelk-card/cards/${cardId}/authorized-users/send`, {}),
      invalidatesTags: ['cards'],
    }),
    updateAuthorizedUserPermissions: build.mutation<void, InvitationArgs & Partial<UserPermissions>>({
      query: ({ cardId, invitationId, ...changes }) =>
        cardRequest('patch', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}/permissions`, changes),
      invalidatesTags: ['cards', 'cardDetails'],
    }),
    checkAuthorizedUserActivation: build.mutation<void, InvitationArgs>({
      query: ({ cardId, invitationId }) =>
        cardRequest('get', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}/activation-check`),
    }),
  }),
});
