import { selectLoadingLedger } from '@core/features/pay-rent/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { createContext, type ReactNode, useContext } from 'react';
import { useSelector } from 'react-redux';
import { isDisabledCard, isHealthCard, partWallet } from './constraints';
import { checkIsOwnZelkCard, selectZelkV2Card } from './item-tests';
import { useGetWalletQuery, walletApi } from './requests';
import { emptyWallet } from './selectors';
import type { Wallet } from './types';
import { useWalletConstraint, type WalletUseCase } from './use-wallet-constraints';
import { CardholderRole } from './vocabulary';

function describe({ creditCards, bankAccounts, preFetchedCreditCards }: Wallet) {
  const { zelkCards, thirdPartyCards } = partWallet({ creditCards, bankAccounts });
  return {
    creditCards: creditCards.filter((card) => !isDisabledCard(card)),
    allCreditCards: creditCards,
    zelkCards,
    // Of several cards the one on which the member is the owner, else one that others have added them to.
    zelkOwnerCard:
      zelkCards.find(({ role }) => role === CardholderRole.OWNER) ??
      zelkCards.find(checkIsOwnZelkCard) ??
      zelkCards.find(selectZelkV2Card) ??
      zelkCards[0],
    thirdPartyCards,
    hasThirdPartyCards: thirdPartyCards.length > 0,
    bankAccounts,
    defaultBankAccount: bankAccounts.find(({ defaultAccount }) => defaultAccount),
    hsaFsaCards: creditCards.filter(isHealthCard),
    preFetchedCreditCards,
    preFetchedAmexCreditCards: preFetchedCreditCards.filter(({ brand }) => brand === 'AMEX'),
  };
}

/** The wallet query for whoever publishes it. A guest has no wallet and asks for none. */
export function useWalletQuery(isAuthenticated = true) {
  const dispatch = useAppDispatch();
  // `data` would still be the last member's after a logout.
  const { currentData, isFetching, isUninitialized, error, refetch } = useGetWalletQuery(undefined, {
    skip: !isAuthenticated,
    refetchOnFocus: true,
    refetchOnReconnect: true,
  });
  return {
    ...describe(currentData ?? emptyWallet),
    /** False while a wallet that failed is asked for again, so that forms which wait for it don't start over. */
    loadingWallet: isAuthenticated && !currentData && !error && (isFetching || isUninitialized),
    walletError: error,
    /** An account that isn't listed may be there all the same: the wallet, or a part of it, couldn't be read. */
    isIncomplete: error !== undefined || currentData?.isIncomplete === true,
    /**
     * Resolves to the fresh wallet, after an account was linked, repaired or verified. Whoever has left has none. A read
     * that was under way may be older than the change, and so are fees and autopays that name its accounts.
     */
    refetchZelkWallet: async (): Promise<{ data?: Wallet }> => {
      try {
        const former = dispatch(walletApi.util.getRunningQueryThunk('getWallet', undefined));
        dispatch(walletApi.util.invalidateTags(['Wallet']));
        await former;
        return await refetch();
      } catch {
        return {};
      }
    },
  };
}

export type WalletContextValue = ReturnType<typeof useWalletQuery>;

const WalletContext = createContext<WalletContextValue | undefined>(undefined);

export function WalletProvider({
  children,
  isAuthenticated = true,
}: {
  children: ReactNode;
  isAuthenticated?: boolean;
}) {
  return <WalletContext.Provider value={useWalletQuery(isAuthenticated)}>{children}</WalletContext.Provider>;
}

/** The wallet, and with a use case the accounts that it accepts and those it shows but disables. */
export function useWallet(useCase?: WalletUseCase) {
  const wallet = useContext(WalletContext);
  if (!wallet) throw new Error('useWallet must be used within a WalletProvider');
  const isLedgerLoading = useSelector(selectLoadingLedger);
  const { acceptedPaymentMethods, disabledPaymentMethods } = useWalletConstraint(useCase);
  return {
    ...wallet,
    loadingWallet: wallet.loadingWallet || (useCase === 'rent' && isLedgerLoading),
    validPaymentAccounts: useCase ? acceptedPaymentMethods : [],
    disabledPaymentAccounts: useCase ? disabledPaymentMethods : [],
  };
}
