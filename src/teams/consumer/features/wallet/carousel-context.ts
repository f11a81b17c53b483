import { createContext, use } from 'react';

interface WalletCarousel {
  /** The `uuid` of the slide in view. The contents of slides that were shown before stay mounted, hidden. */
  activeItemId?: string;
}

const WalletCarouselContext = createContext<WalletCarousel | null>(null);

export const WalletCarouselProvider = WalletCarouselContext.Provider;

/** Null outside the wallet's carousel. */
export const useWalletCarousel = () => use(WalletCarouselContext);
