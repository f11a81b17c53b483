/*
 * Declares the params of four screens for adding ways to pay, and the entries that open them. Each
 * entry loads its screen lazily through an import, so the screen modules aren't pulled in by this
 * list. Two of the screens it names live in the bank linking feature.
 */
import type { AcceptedPaymentMethod } from '@core/features/wallet/vocabulary';
import { isAndroid } from '@core/services/config/platform-facts';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

/**
 * Merges into the app's own param map. The keys repeat the `name` of the entries below, and the
 * two have to stay equal for a screen to get its param types.
 */
declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    AddPaymentScreenV2:
      | {
          /** What the payment that needs a method accepts; cards and bank accounts when nothing is said. */
          scopes?: readonly AcceptedPaymentMethod[];
          /**
           * Handed on to the card form, so it has no effect when the scopes leave only bank
           * accounts.
           */
          startsWithScan?: boolean;
        }
      | undefined;
    /**
     * Text even where the wallet's id is a number, so the screen compares both as strings.
     */
    InstantLinkVerifyScreen: { cardId?: string } | undefined;
    AddBank: undefined;
    ZelkCardNotFound: { title?: string; context?: string } | undefined;
  }
}

/** Where payments of every kind send a member who needs another method. */
export const sharedScreens: RouteEntry[] = [
  {
    name: 'AddPaymentScreenV2',
    path: ScreenPaths.AddPaymentScreenV2,
    getComponent: lazyScreen(
      () => import('./screens/AddPaymentScreenV2'),
      () => import('@app/teams/consumer/features/bank-linking/screens/VerifyBankOptions'),
    ),
  },
  {
    name: 'InstantLinkVerifyScreen',
    path: ScreenPaths.InstantLinkVerifyScreen,
    linkParams: { cardId: linkChecks.id },
    getComponent: lazyScreen(() => import('./screens/InstantLinkVerifyScreen')),
  },
  {
    name: 'AddBank',
    path: ScreenPaths.AddBank,
    getComponent: lazyScreen(() => import('@app/teams/consumer/features/bank-linking/screens/AddBank')),
    options: {
      presentation: 'formSheet',
      sheetAllowedDetents: isAndroid ? [0.4] : 'fitToContents',
      sheetCornerRadius: 24,
    },
  },
  {
    name: 'ZelkCardNotFound',
    path: ScreenPaths.ZelkCardNotFound,
    getComponent: lazyScreen(() => import('./screens/ZelkCardNotFound')),
  },
];
