import { useGetCardProductsQuery, useGetZelkCardQuery } from '@core/features/zelk-card/requests';
import { getQueryError } from '@core/services/errors/readers';
import { skipToken } from '@reduxjs/toolkit/query';
import { useGetAuthorizedUsersQuery } from './requests';

const queryError = {
  getErrorMessage: (error: unknown, fallback = 'Something went wrong. Please try again.') =>
    getQueryError(error, fallback),
};

/** `getErrorMessage` gives the whole error record; read its `message`. */
export const useQueryError = () => queryError;

/** Invitations change without the app's knowledge, so every screen reads them again. */
export const useAuthorizedUsers = (cardId: string | undefined, pollingInterval = 0) =>
  useGetAuthorizedUsersQuery(cardId ? { cardId } : skipToken, { refetchOnMountOrArgChange: true, pollingInterval });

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
