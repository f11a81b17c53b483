import { getOfferCardTheme } from '@app/shared/offers/card-appearance';
import type { PlxCardProps } from '@app/shared/offers/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import type { ReactNode } from 'react';

/** The colors of the offer's category, or of the member day. */
export function OfferTheme({
  offer,
  themeMode = 'light',
  children,
}: Pick<PlxCardProps, 'offer' | 'themeMode'> & { children: ReactNode }) {
  const theme = getOfferCardTheme({ category: offer.zelkCategory, isVelloraOffer: offer.isVelloraOffer });
  return (
    <ThemeProvider colorOptions={themeMode === 'light' ? theme.themeOptions : theme.darkThemeOptions}>
      {children}
    </ThemeProvider>
  );
}
