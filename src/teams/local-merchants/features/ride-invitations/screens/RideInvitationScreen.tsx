import { useAuth } from '@core/features/auth/selectors';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { RideInvitation } from '../RideInvitation';

export default function RideInvitationScreen({ route }: ScreenProps<'RideInvitationScreen'>) {
  const code = route.params?.rideshareOfferCode;
  const { isAuthenticated } = useAuth();
  return (
    <ThemeProvider colorOptions={{ context: 'ride' }}>
      {/* The link of another invitation may open in the same screen, and guests don't see a former member's ride. */}
      <RideInvitation key={`${code} ${isAuthenticated}`} rideshareOfferCode={code} />
    </ThemeProvider>
  );
}
