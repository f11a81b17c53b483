import { isAndroid, isIOS } from '@core/services/config/platform-facts';
import type { AnyRouteEntry } from '@core/services/navigation/route-entry';
import type { RouteName } from '@core/services/navigation/route-params';
import { MODAL_PRESENTATIONS } from '@kit/surfaces/insets/screen-presentation';

/** How a screen comes in; the names are those of the phones' own stack. */
export type ScreenOptions = {
  headerShown?: boolean;
  title?: string;
  presentation?: 'card' | 'modal' | 'transparentModal' | 'fullScreenModal' | 'formSheet';
  animation?: 'default' | 'none' | 'fade' | 'slide_from_bottom' | 'slide_from_right';
  gestureEnabled?: boolean;
  gestureDirection?: 'horizontal' | 'vertical';
  sheetAllowedDetents?: 'fitToContents' | number[];
  sheetCornerRadius?: number;
  contentStyle?: { backgroundColor: string };
};

const vertical: ScreenOptions = { presentation: 'card', gestureEnabled: true, gestureDirection: 'vertical' };

const concierge: ScreenOptions = isIOS
  ? { presentation: 'modal' }
  : {
      presentation: 'transparentModal',
      animation: 'slide_from_bottom',
      contentStyle: { backgroundColor: 'transparent' },
    };

/** What stands here holds for a screen whoever registers it; a team's own entry may say more. */
const optionsOf: Partial<Record<string, ScreenOptions>> = {
  AddBank: {
    presentation: 'formSheet',
    sheetAllowedDetents: isAndroid ? [0.4] : 'fitToContents',
    sheetCornerRadius: 24,
  },
  BenefitsExplorer: { presentation: 'transparentModal', animation: 'fade' },
  BuyingProfile: { presentation: 'modal' },
  CeoLetter: { presentation: 'modal' },
  Concierge: concierge,
  CreditBoostModal: { presentation: 'modal' },
  EquinoxSignUpScreen: { presentation: 'card', gestureEnabled: false },
  EquinoxSpaBookingScreen: { gestureEnabled: false },
  EquinoxStudioPDP: { animation: 'slide_from_bottom' },
  FitnessClassV2: { animation: 'slide_from_bottom' },
  FitnessCredits: { presentation: 'modal' },
  LoginPrompt: { presentation: 'modal' },
  Merchant: { presentation: 'fullScreenModal' },
  NeighborhoodCategory: { ...vertical, animation: 'slide_from_bottom' },
  PayRentHomeModal: { presentation: 'modal' },
  PlxSearchResults: vertical,
  PointDepositSuccess: { gestureEnabled: false },
  PointsCredentialCatcher: { presentation: 'formSheet' },
  RideInvitationScreen: { presentation: 'fullScreenModal' },
  RideShareCarServiceScreen: { presentation: 'fullScreenModal' },
  SSO: { presentation: 'fullScreenModal', gestureEnabled: false, animation: isAndroid ? 'none' : 'default' },
  TransferPartnerLinking: { presentation: 'formSheet' },
  VelloraOfferVideo: isAndroid ? { animation: 'none' } : {},
  ZelkCardOfferDetailScreen: { presentation: 'transparentModal' },
} satisfies Partial<Record<RouteName, ScreenOptions>>;

/** Screens that are there once: whoever opens them again comes back to the same one. */
export const idOf: Partial<Record<string, AnyRouteEntry['getId']>> = {
  Concierge: () => 'concierge',
} satisfies Partial<Record<RouteName, AnyRouteEntry['getId']>>;

export const isModal = (presentation: unknown) => presentation !== undefined && presentation !== 'card';

/** Such a screen keeps no room for the status bar. Only iPhones draw a modal as a card below it. */
export const startsBelowStatusBar = (presentation: unknown) =>
  presentation === 'formSheet' || (isIOS && MODAL_PRESENTATIONS.includes(presentation as string));

const plain: ScreenOptions = { headerShown: false };

export const optionsFor = (name: string, own?: object): ScreenOptions =>
  own || optionsOf[name] ? { ...plain, ...optionsOf[name], ...own } : plain;

/** Whoever opens a screen may ask for it as a modal; one that has a presentation of its own keeps it. */
export function presented(options: ScreenOptions = {}, params: object | undefined): ScreenOptions {
  const asked = (params as { presentation?: ScreenOptions['presentation'] } | undefined)?.presentation;
  return asked && !options.presentation ? { ...options, presentation: asked } : options;
}
