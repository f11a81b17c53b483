/*
 * Defines the requests for a card's authorized users: listing them, saving and sending
 * invitations, changing permissions and checking whether a card can be activated. The list in the
 * cache is the state that they share. Saved invitations and permission changes are written into it
 * directly, and the tags then have it read again, so screens needn't wait for that read. A
 * permission change can also be checked against a freshly read list.
 */
import type {
  AuthorizedUserInvitation,
  InvitedPerson,
  UserPermissions,
} from '@core/features/zelk-card/authorized-user-types';
import { type CardArgs, cardRequest, moneySchema, zelkCardServicingApi } from '@core/features/zelk-card/requests';
import { InvitationStatus } from '@core/features/zelk-card/vocabulary';
import { path } from '@core/services/network/path';
import * as s from '@core/services/network/schema';
import { editAtOnce } from '@core/services-query/edit-at-once';
import { type CacheEdit, editOnSuccess } from '@core/services-query/edit-on-success';
import { sendChange } from '@core/services-query/send-change';

export interface InvitationArgs extends CardArgs {
  invitationId: string;
}

const invitationSchema = s.object<AuthorizedUserInvitation>({
  invitationId: s.withDefault(s.string, ''),
  firstName: s.string,
  lastName: s.string,
  dateOfBirth: s.orElse(s.dateString, ''),
  status: s.string,
  currentMonthSettledSpend: s.dispensable(moneySchema),
  // Without them, the screen says that they can be set later.
  permissions: s.dispensable(
    s.object<UserPermissions>({
      canMakePurchases: s.boolean,
      monthlyLimit: s.optional(moneySchema),
      transactionLimit: s.optional(moneySchema),
    }),
  ),
});

/**
 * Shared by the list query and the check after a permission change, so both read the same address
 * with the same schema.
 */
const usersOf = (cardId: string) => ({
  ...cardRequest('get', path`/zelk-card/cards/${cardId}/authorized-users`),
  schema: s.list(invitationSchema),
});

/** What is compared of a permission: the service may write a limit's currency in another way. */
const toComparable = (permission?: UserPermissions[keyof UserPermissions]) =>
  (typeof permission === 'object' ? permission?.amount : permission) ?? null;

/**
 * True when the held permissions already agree with each one that was to change; the others aren't
 * looked at. A held limit of 20 matches a wanted 20 whatever the currency says, and a wanted null
 * matches a limit that is absent, as both compare as null.
 */
const hasChanges = (held: UserPermissions, changes: Partial<UserPermissions>) =>
  (Object.keys(changes) as (keyof UserPermissions)[]).every(
    (name) => toComparable(held[name]) === toComparable(changes[name]),
  );

const usersApi = zelkCardServicingApi.injectEndpoints({
  endpoints: (build) => ({
    getAuthorizedUsers: build.query<AuthorizedUserInvitation[], CardArgs>({
      query: ({ cardId }) => usersOf(cardId),
      // The entries hold their users' cards, which activation and replacement change.
      providesTags: ['cards'],
    }),
  }),
});

export const { useGetAuthorizedUsersQuery } = usersApi;

/**
 * The id is optional because a new invitation gets it from the service, whose answer may lack it.
 */
type SavedInvitation = CardArgs & InvitedPerson & { invitationId?: string };

/** A form that began with the former details would save them again. Nobody is added whose id the service didn't tell. */
function showUnsent({ cardId, invitationId, ...person }: SavedInvitation): CacheEdit {
  // The argument has to equal that of the list query, as it selects the cache entry. If that
  // card's list was never loaded, nothing is edited.
  return usersApi.util.updateQueryData('getAuthorizedUsers', { cardId }, (users) => {
    if (!invitationId) return;
    // With two users, an id found at place 1 replaces that entry, and an unknown one is put in at
    // place 2, where there is nothing to remove. The whole entry is replaced, and its status
    // becomes unsent.
    const place = users.findIndex((each) => each.invitationId === invitationId);
    users.splice(place < 0 ? users.length : place, 1, { ...person, invitationId, status: InvitationStatus.UNSENT });
  });
}

type PermissionChange = InvitationArgs & Partial<UserPermissions>;

/**
 * Copies just the changed permissions over the held ones. A user who isn't in the list, or who has
 * no permissions yet, is left as they are.
 */
const showPermissions = ({ cardId, invitationId, ...changes }: PermissionChange) =>
  usersApi.util.updateQueryData('getAuthorizedUsers', { cardId }, (users) => {
    const user = users.find((each) => each.invitationId === invitationId);
    if (user?.permissions) Object.assign(user.permissions, changes);
  });

/**
 * Injected in a second step because the edits above refer to the list endpoint, which has to be
 * part of the API and its types by then.
 */
export const {
  useCreateAuthorizedUserInvitationMutation,
  useUpdateAuthorizedUserInvitationMutation,
  useSendAuthorizedUserInvitationsMutation,
  useUpdateAuthorizedUserPermissionsMutation,
  useCheckAuthorizedUserActivationMutation,
} = usersApi.injectEndpoints({
  endpoints: (build) => ({
    createAuthorizedUserInvitation: build.mutation<{ invitationId?: string }, CardArgs & InvitedPerson>({
      // The card's id goes into the path and the rest is the body. The new id comes from the
      // answer, so the cache edit joins it to the details that were sent.
      query: ({ cardId, ...person }) => ({
        ...cardRequest('post', path`/zelk-card/cards/${cardId}/authorized-users`, person),
        schema: s.receipt({ invitationId: s.string }),
      }),
      invalidatesTags: ['cards'],
      ...editOnSuccess((person: CardArgs & InvitedPerson, { invitationId }: { invitationId?: string }) =>
        showUnsent({ ...person, invitationId }),
      ),
    }),
    updateAuthorizedUserInvitation: build.mutation<unknown, InvitationArgs & InvitedPerson>({
      // Both ids go into the path, so they stay out of the body. The argument already holds the
      // invitation's id, which is why the cache edit needs nothing from the answer.
      query: ({ cardId, invitationId, ...person }) =>
        cardRequest('put', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}`, person),
      invalidatesTags: ['cards'],
      ...editOnSuccess(showUnsent),
    }),
    /** Sends every unsent invitation of the card. */
    sendAuthorizedUserInvitations: build.mutation<void, CardArgs>({
      query: ({ cardId }) => cardRequest('post', path`/zelk-card/cards/${cardId}/authorized-users/send`, {}),
      invalidatesTags: ['cards'],
    }),
    updateAuthorizedUserPermissions: build.mutation<void, PermissionChange>({
      // A custom function rather than a plain query, since one change may take two requests: the
      // patch, and a read of the list that tells whether the change is in place.
      queryFn: ({ cardId, invitationId, ...changes }, _api, _options, send) =>
        sendChange<void>(
          send,
          cardRequest('patch', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}/permissions`, changes),
          async () => {
            // A failed read has no data, so no user is found and the check below confirms nothing.
            const users = (await send(usersOf(cardId))).data as AuthorizedUserInvitation[] | undefined;
            const held = users?.find((user) => user.invitationId === invitationId)?.permissions;
            // An object stands for a confirmed change, with undefined as the data of a mutation
            // that returns none. Any other result is falsy and leaves the change unconfirmed.
            return held && hasChanges(held, changes) && { data: undefined };
          },
        ),
      invalidatesTags: ['cards', 'cardDetails'],
      ...editAtOnce(showPermissions),
    }),
    checkAuthorizedUserActivation: build.mutation<void, InvitationArgs>({
      // Reads without changing anything, so no tags are invalidated. As a mutation it runs when it
      // is called, with a fresh answer for each press, where a query could reuse a cached one.
      query: ({ cardId, invitationId }) =>
        cardRequest('get', path`/zelk-card/cards/${cardId}/authorized-users/${invitationId}/activation-check`),
    }),
  }),
});
