import type { ScreenProps } from '@core/services/navigation/route-params';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { RideInvitation } from '../RideInvitation';

export default function RideInvitationScreen({ route }: ScreenProps<'RideInvitationScreen'>) {
  const code = route.params?.rideshareOfferCode;
  return (
    <ThemeProvider colorOptions={{ context: 'ride' }}>
      {/* The link of another invitation may open in the same screen. */}
      <RideInvitation key={code} rideshareOfferCode={code} />
    </ThemeProvider>
  );
}
