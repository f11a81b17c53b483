import { createBridgedContext } from '@app/teams/local-merchants/features/car-service/context/bridged-context';
import { OfferProviderContextBridge, useOffer } from '@app/teams/local-merchants/features/car-service/context/offer';
import { ToastContextBridge, useToast } from '@app/teams/local-merchants/features/car-service/context/toast';
import { useAuthEnforcer } from '@core/features/auth/selectors';
import type { MerchantRecord } from '@core/features/merchants/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { randomUuid } from '@platform/random';
import { type ReactNode, useMemo, useState } from 'react';

interface NeighborhoodCarServiceContextValue {
  /** Names this showing of the car service. */
  sessionToken: string;
  isAuthenticated: boolean;
  merchant?: MerchantRecord;
}

const { Bridge, useValue } = createBridgedContext<NeighborhoodCarServiceContextValue>(
  'useNeighborhoodCarService must be used within NeighborhoodCarServiceProvider',
);

export const NeighborhoodCarServiceContextBridge = Bridge;
export const useNeighborhoodCarService = useValue;

interface ProviderProps {
  merchant?: MerchantRecord;
  /** At a guest's checkout even a signed-in member orders as a guest. */
  isGuest?: boolean;
  children: ReactNode;
}

export function NeighborhoodCarServiceProvider({ merchant, isGuest = false, children }: ProviderProps) {
  const [sessionToken] = useState(randomUuid);
  const isAuthenticated = useAuthEnforcer().isAuthenticated && !isGuest;
  const value = useMemo(() => ({ sessionToken, isAuthenticated, merchant }), [sessionToken, isAuthenticated, merchant]);
  return <Bridge value={value}>{children}</Bridge>;
}

/** On phones a sheet's content is drawn outside its opener's tree. Call this in the opener. */
export function useCoreSheetContextBridge() {
  const toastContext = useToast();
  const offerContext = useOffer();
  const neighborhoodCarServiceContext = useNeighborhoodCarService();
  return useMemo(
    () => ({ toastContext, offerContext, neighborhoodCarServiceContext }),
    [toastContext, offerContext, neighborhoodCarServiceContext],
  );
}

export const NEIGHBORHOOD = { context: 'neighborhood' } as const;

interface BridgeProps {
  value: ReturnType<typeof useCoreSheetContextBridge>;
  children: ReactNode;
}

/** Gives a sheet's content what its opener sees. */
export const CoreSheetContextBridge = ({ value, children }: BridgeProps) => (
  <ThemeProvider colorOptions={NEIGHBORHOOD}>
    <ToastContextBridge value={value.toastContext}>
      <OfferProviderContextBridge value={value.offerContext}>
        <NeighborhoodCarServiceContextBridge value={value.neighborhoodCarServiceContext}>
          {children}
        </NeighborhoodCarServiceContextBridge>
      </OfferProviderContextBridge>
    </ToastContextBridge>
  </ThemeProvider>
);
