import { useGetCardProductsQuery, useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { InvitationStatus } from '@core/features/zelk-card/vocabulary';
import { getQueryError } from '@core/services/errors/readers';
import { skipToken } from '@reduxjs/toolkit/query';
import {
  useCreateAuthorizedUserInvitationMutation,
  useGetAuthorizedUsersQuery,
  useSendAuthorizedUserInvitationsMutation,
  useUpdateAuthorizedUserInvitationMutation,
} from './requests';
import { type AuthorizedUserFormValues, findUnsentInvitation, toInvitedPerson } from './rules';

const queryError = {
  getErrorMessage: (error: unknown, fallback = 'Something went wrong. Please try again.') =>
    getQueryError(error, fallback),
};

/** `getErrorMessage` gives the whole error record; read its `message`. */
export const useQueryError = () => queryError;

/** Invitations change without the app's knowledge, so every screen reads them again. */
export const useAuthorizedUsers = (cardId: string | undefined, pollingInterval = 0) =>
  useGetAuthorizedUsersQuery(cardId ? { cardId } : skipToken, {
    refetchOnMountOrArgChange: true,
    refetchOnFocus: true,
    pollingInterval,
  });

/** Creates an invitation, or corrects the one that a person has, and resolves to its id. Sending it is another request. */
export function useSaveInvitation(cardId: string) {
  const { refetch } = useAuthorizedUsers(cardId);
  const [createInvitation] = useCreateAuthorizedUserInvitationMutation();
  const [updateInvitation] = useUpdateAuthorizedUserInvitationMutation();

  return async (values: AuthorizedUserFormValues, editingInvitationId?: string): Promise<string> => {
    const person = toInvitedPerson(values);
    const findUnsentId = async () => findUnsentInvitation((await refetch()).data ?? [], person)?.invitationId;
    const earlierId = editingInvitationId ?? (await findUnsentId());
    if (earlierId) {
      await updateInvitation({ cardId, ...person, invitationId: earlierId }).unwrap();
      return earlierId;
    }
    const { data, error } = await createInvitation({ cardId, ...person });
    // The response may not name it, or may be all that was lost.
    const invitationId = data?.invitationId ?? (await findUnsentId());
    if (!invitationId) throw error ?? new Error('The new invitation is not in the list');
    return invitationId;
  };
}

/** Sends all that are unsent, and rejects if the named one still is. */
export function useSendInvitation(cardId: string) {
  const { refetch } = useGetAuthorizedUsersQuery({ cardId });
  const [sendInvitations] = useSendAuthorizedUserInvitationsMutation();

  return async (invitationId: string): Promise<void> => {
    const { error } = await sendInvitations({ cardId });
    // The page would offer to send it again. If only the response was lost, the list says that it was sent.
    const invitation = (await refetch()).data?.find((user) => user.invitationId === invitationId);
    if (!error) return;
    if (!invitation || invitation.status === InvitationStatus.UNSENT) throw error;
  };
}

/** The owner's card, with its product's designs and disclosures. */
export function useCardWithProduct(cardId: string | undefined) {
  const cardQuery = useGetZelkCardQuery(cardId ? { cardId } : skipToken);
  const productsQuery = useGetCardProductsQuery();
  const card = cardQuery.currentData;
  return {
    card,
    product: productsQuery.data?.products.find(({ cardProduct }) => cardProduct === card?.cardProduct),
    isError: cardQuery.isError || productsQuery.isError,
    error: cardQuery.error ?? productsQuery.error,
    isSuccess: cardQuery.isSuccess && productsQuery.isSuccess,
    isFetching: cardQuery.isFetching || productsQuery.isFetching,
    refetch: () => Promise.all([cardQuery.refetch(), productsQuery.refetch()]),
  };
}
