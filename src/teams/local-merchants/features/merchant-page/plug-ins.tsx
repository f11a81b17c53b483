import type { MerchantProps } from '@app/shared/merchant/types';
import { ErrorBoundary } from '@app/teams/platform/features/error-boundaries/ErrorBoundary';
import type { ClassFilters } from '@core/features/fitness/class-filters';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { type ComponentType, type ReactNode, Suspense } from 'react';

/** The places of the page that other features fill, with the props that each gets. */
interface Slots {
  /** In the body of a restaurant that has a reservation provider. */
  bookATable: MerchantProps;
  /** Under a restaurant's tables. */
  restaurantBlocks: MerchantProps;
  /** Above a restaurant's main action, in place of the invitation that it is given. */
  openCheck: MerchantProps & { otherwise: ReactNode };
  /** Under the class filters of a studio. It loads the classes and can draw them with `StudioClassList`. */
  studioClasses: MerchantProps & { filters: ClassFilters; onNoClasses?: () => void };
  /** In the body of the gym partner's clubs. */
  gymProfileCard: MerchantProps;
  gymActionTiles: MerchantProps;
  gymSignUpBenefits: MerchantProps;
  /** The main button of a merchant of that category, above "Get directions". */
  RIDESHARE: MerchantProps;
  SHOPPING: MerchantProps;
  TRANSPORTATION: MerchantProps;
  PHARMACY: MerchantProps;
}

/**
 * A feature plugs in with one line: `bookATable: lazyPart(() => import('…/BookATable'))`. The page leaves out a place
 * that has none, and a part that has nothing for a merchant returns null.
 */
export const PLUG_INS: { [Name in keyof Slots]?: ComponentType<Slots[Name]> } = {
  bookATable: lazyPart(() => import('@app/teams/qzt/features/table-booking/BookATable')),
  restaurantBlocks: lazyPart(() => import('@app/teams/qzt/features/dining-rewards/RestaurantBlocks')),
  gymProfileCard: lazyPart(() => import('../gym/EquinoxProfileCard')),
  gymActionTiles: lazyPart(() => import('../gym/landing/EquinoxActionTiles')),
  gymSignUpBenefits: lazyPart(() => import('../gym/parts/SignUpBenefits')),
  studioClasses: lazyPart(() => import('../fitness-classes/StudioPageClasses')),
  openCheck: lazyPart(() => import('@app/teams/qzt/features/dining-checkout/OpenCheckCard')),
  PHARMACY: lazyPart(() => import('@app/teams/benefits-marketing/features/pharmacy/sections/PharmacyActions')),
  RIDESHARE: lazyPart(() => import('../rideshare/RideServiceButton')),
  SHOPPING: lazyPart(() => import('../storefront/DeliveryStoreButton')),
  TRANSPORTATION: lazyPart(() => import('../parking/ParkingButton')),
};

const Nothing = () => null;

/** A part that fails costs only itself. Until its code is there, `fallback` keeps its place. */
export function PlugIn<Name extends keyof Slots>({
  name,
  fallback,
  ...props
}: { name: Name; fallback?: ReactNode } & Slots[Name]) {
  const Part = PLUG_INS[name] as ComponentType<object> | undefined;
  if (!Part) return null;
  return (
    <ErrorBoundary FallbackComponent={Nothing}>
      <Suspense fallback={fallback}>
        <Part {...props} />
      </Suspense>
    </ErrorBoundary>
  );
}
