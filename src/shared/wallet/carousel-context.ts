import { createContext, use } from 'react';

interface WalletCarousel {
  /** The `uuid` of the slide in view. The contents of slides that were shown before stay mounted, hidden. */
  activeItemId?: string;
  /** The sheet that a link asks the slide in view to open. */
  wantedSheet?: string;
  onSheetOpened?: () => void;
}

const WalletCarouselContext = createContext<WalletCarousel | null>(null);

export const WalletCarouselProvider = WalletCarouselContext.Provider;

/** Null outside the wallet's carousel. */
export const useWalletCarousel = () => use(WalletCarouselContext);

export interface WalletRequest {
  /** "hsa-fsa" is the slide of health accounts. */
  cardType?: string;
  sheet?: string;
}

const WalletRequestContext = createContext<WalletRequest | undefined>(undefined);

/** What a link or another screen wants to see in the wallet. Each request is a new object. */
export const WalletRequestProvider = WalletRequestContext.Provider;

export const useWalletRequest = () => use(WalletRequestContext);
