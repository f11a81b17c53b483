import { useGatedCarServiceConfig, useSafeNavigation } from '@app/teams/local-merchants/features/car-service/accessors';
import { getFormDraftKey } from '@core/features/store/form-drafts';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { type ReactNode, useState } from 'react';
import { MemberRideForm } from '../MemberRideForm';
import { BookedRide, type PaidBooking } from '../parts/BookedRide';
import { CarServiceHeader } from '../parts/headers';
import { getDefaultLyftConfigData } from '../ride-config';
import { DEFAULT_HEADER_TITLE } from '../texts';
import { CAR_SERVICE } from '../use-ride-booking';

const Header = (page: { onGoBack: () => void; footer?: ReactNode; children?: ReactNode }) => (
  <CarServiceHeader {...page} title={DEFAULT_HEADER_TITLE} />
);

/** Books Zelk Car Service, for now or for later. */
export default function RideShareCarServiceScreen() {
  const { goBack } = useSafeNavigation();
  const [defaultConfig] = useState(getDefaultLyftConfigData);
  const config = useGatedCarServiceConfig(defaultConfig, 'rideShareTab');
  const [booked, setBooked] = useState<PaidBooking>();
  return (
    <ThemeProvider colorOptions={{ context: 'ride' }}>
      {booked ? (
        <BookedRide partner="lyft" booking={booked} onGoBack={goBack} />
      ) : (
        <MemberRideForm
          partner="lyft"
          Header={Header}
          config={config}
          source="RIDESHARE"
          formKey={getFormDraftKey({ provider: 'lyft', rideshareOfferCode: CAR_SERVICE })}
          onGoBack={goBack}
          onBooked={setBooked}
        />
      )}
    </ThemeProvider>
  );
}
