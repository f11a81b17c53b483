import { ConciergeRouteLoading } from '@concierge/cards/states';
import { ConciergeChat } from '@concierge/chat/ConciergeChat';
import { useConciergeRouteParams } from '@concierge/open/route-params';
import { useIsConciergeConfigured } from '@concierge/provider/config';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { PortalBackground, PortalHost } from '@platform/portal';
import { ConciergeHostWrapper } from '../ConciergeHostWrapper';

function ConciergeScreenContent() {
  if (!useIsConciergeConfigured()) return <ConciergeRouteLoading />;
  return (
    <PortalHost>
      <PortalBackground>
        <ConciergeChat />
      </PortalBackground>
    </PortalHost>
  );
}

export default function ConciergeScreen({ route }: ScreenProps<'Concierge'>) {
  useConciergeRouteParams(route.params);
  return (
    <ThemeProvider colorOptions={{ context: 'brand' }}>
      <ConciergeHostWrapper>
        <ConciergeScreenContent />
      </ConciergeHostWrapper>
    </ThemeProvider>
  );
}
