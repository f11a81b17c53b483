import type { ScreenProps } from '@core/services/navigation/route-params';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { RideInvitation } from '../RideInvitation';

export default function RideInvitationScreen({ route }: ScreenProps<'RideInvitationScreen'>) {
  return (
    <ThemeProvider colorOptions={{ context: 'ride' }}>
      <RideInvitation rideshareOfferCode={route.params?.rideshareOfferCode} />
    </ThemeProvider>
  );
}
