import { ZelkSupportProvider } from '@app/teams/local-merchants/features/car-service/context/support';
import { ToastProvider } from '@app/teams/local-merchants/features/car-service/context/toast';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { BlacklaneBookingStatus } from './BlacklaneBookingStatus';
import { type BookingStatusProps, LyftBookingStatus } from './LyftBookingStatus';

export const LyftRideStatus = (props: BookingStatusProps) => (
  <ToastProvider>
    <ZelkSupportProvider>
      <LyftBookingStatus {...props} />
    </ZelkSupportProvider>
  </ToastProvider>
);

export const BlacklaneRideStatus = (props: BookingStatusProps) => (
  <ToastProvider>
    <ZelkSupportProvider>
      <BlacklaneBookingStatus {...props} />
    </ZelkSupportProvider>
  </ToastProvider>
);

const NEIGHBORHOOD = { context: 'neighborhood' } as const;

/** The status of a ride with the program's own car service, in that service's colors. */
export const ZelkCarServiceStatus = (props: BookingStatusProps) => (
  <ThemeProvider colorOptions={NEIGHBORHOOD}>
    <LyftRideStatus {...props} />
  </ThemeProvider>
);

/** The same card, for a ride that was added to a restaurant's check. */
export const NeighborhoodCarServiceRideStatus = ZelkCarServiceStatus;
