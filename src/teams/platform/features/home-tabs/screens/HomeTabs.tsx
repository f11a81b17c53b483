import { PortalBackground, PortalHost } from '@platform/portal';
import { ErrorBoundary } from '../../error-boundaries/ErrorBoundary';
import { ScreenUpdateGate } from '../../updates/ScreenUpdateGate';
import { HomeTabsRedesign } from '../HomeTabsRedesign';

/** The screen of the route `HomeTabs`: a failure inside it leaves the navigator and the rest of the app up. */
export function HomeTabsWithUpdateGate() {
  return (
    <ErrorBoundary source="screen-error-boundary">
      <PortalHost>
        <PortalBackground>
          <ScreenUpdateGate>
            <HomeTabsRedesign />
          </ScreenUpdateGate>
        </PortalBackground>
      </PortalHost>
    </ErrorBoundary>
  );
}
