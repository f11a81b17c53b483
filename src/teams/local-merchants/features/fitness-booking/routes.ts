import type { FitnessClassStateV2 } from '@core/features/fitness/enums';
import { lazyScreen } from '@core/services/navigation/lazy-screen';
import { linkChecks } from '@core/services/navigation/link-params';
import type { RouteEntry } from '@core/services/navigation/route-entry';
import { ScreenPaths } from '@core/services/navigation/screen-paths';

interface ClassKey {
  brand: string;
  zelkClassId: string;
}

declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    FitnessClassV2: { zelkClassId: string; isForVellora?: boolean };
    FitnessCredits: undefined;
    FitnessVelloraClasses: undefined;
    /** With a `bookingId`, the spot of that booking is changed. */
    ChangeFitnessSeat: ClassKey & { bookingStatus?: FitnessClassStateV2; bookingId?: string };
    ChangeBike: { zelkClassId: string };
    ChangeBikeBarrys: { zelkClassId: string };
    ComplimentaryAddons: ClassKey;
    FitnessCheckout: ClassKey;
    /** With a `newSpot`, the booking was moved there. Nothing was paid. */
    FitnessBookingConfirmation: ClassKey & { bookingId?: string; newSpot?: string };
    FitnessPostPayment: ClassKey & { bookingId?: string; newSpot?: string };
    FitnessAccountLink: { brand: string };
    FitnessAccountCallback: undefined;
    SCTermsAndConditionsScreen: { brand: string };
  }
}

const loadPostPayment = lazyScreen(() => import('./screens/FitnessPostPaymentScreen'));

export const fitnessAuthenticatedScreens: RouteEntry[] = [
  {
    name: 'FitnessClassV2',
    path: ScreenPaths.FitnessClassV2,
    linkParams: { isForVellora: linkChecks.boolean },
    getComponent: lazyScreen(() => import('./screens/FitnessClassScreenV2')),
    options: { animation: 'slide_from_bottom' },
  },
  {
    name: 'FitnessCredits',
    path: ScreenPaths.FitnessCredits,
    getComponent: lazyScreen(() => import('./screens/FitnessCreditsScreen')),
    options: { presentation: 'modal' },
  },
  {
    name: 'FitnessVelloraClasses',
    path: 'fitness/member-day-classes',
    getComponent: lazyScreen(() => import('./screens/FitnessVelloraClassesScreen')),
  },
  {
    name: 'ChangeFitnessSeat',
    getComponent: lazyScreen(
      () => import('./screens/ChangeFitnessSeatScreen'),
      () => import('./screens/FitnessPostPaymentScreen'),
    ),
  },
  {
    name: 'ChangeBike',
    getComponent: lazyScreen(async () => ({
      default: (await import('./screens/legacy-seat-redirects')).LegacyChangeBikeRedirect,
    })),
  },
  {
    name: 'ChangeBikeBarrys',
    getComponent: lazyScreen(async () => ({
      default: (await import('./screens/legacy-seat-redirects')).LegacyChangeBikeBarrysRedirect,
    })),
  },
  { name: 'ComplimentaryAddons', getComponent: lazyScreen(() => import('./screens/ComplimentaryAddonsScreen')) },
  {
    name: 'FitnessCheckout',
    getComponent: lazyScreen(
      () => import('./screens/FitnessCheckoutScreen'),
      () => import('./screens/FitnessPostPaymentScreen'),
    ),
    // The steps before it can be opened again from there. They lead back to the same checkout.
    getId: ({ params }) => params?.zelkClassId as string | undefined,
  },
  { name: 'FitnessBookingConfirmation', getComponent: loadPostPayment, options: { gestureEnabled: false } },
  { name: 'FitnessPostPayment', getComponent: loadPostPayment, options: { gestureEnabled: false } },
  {
    name: 'FitnessAccountLink',
    getComponent: lazyScreen(() => import('./screens/FitnessAccountLinkScreen')),
    options: { presentation: 'modal' },
  },
  {
    name: 'FitnessAccountCallback',
    path: 'oauth/callback/soulcycle',
    getComponent: lazyScreen(() => import('./screens/FitnessAccountCallbackScreen')),
  },
  { name: 'SCTermsAndConditionsScreen', getComponent: lazyScreen(() => import('./screens/PartnerTermsScreen')) },
];
