import { createLinkingConfig } from '@app/teams/platform/features/links/linking-config';
import { navigationRef } from '@core/services/navigation/navigation-ref';
import routeNames from '@core/services/navigation/route-names';
import { NavigationContainer } from '@react-navigation/native';
import { RootStack } from './RootStack';
import { ScreenFrame } from './ScreenFrame';
import { modalRoutes, screens } from './screens';

const linking = createLinkingConfig(routeNames, modalRoutes);

export function AppNavigator({ onReady }: { onReady: () => void }) {
  return (
    <NavigationContainer ref={navigationRef} linking={linking} onReady={onReady}>
      <RootStack screens={screens} frame={ScreenFrame} />
    </NavigationContainer>
  );
}
