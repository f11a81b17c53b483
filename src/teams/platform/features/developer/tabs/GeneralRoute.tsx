import { useAppDispatch } from '@core/features/store/hooks';
import { setShowComponentGallery } from '@core/features/user/state';
import { appConfiguration } from '@core/services/config/app-configuration';
import { getEnvironmentName } from '@core/services/config/environment';
import { getAppVersion } from '@core/services/config/platform-facts';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonSegmented } from '@kit/controls/switches/ButtonSegmented';
import { PageContent } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { appKeys } from '@platform/key-value/keys';
import { useZelkString, zelkStorage } from '@platform/key-value/zelk-storage';
import { useState } from 'react';
import { Fact } from '../../../parts/developer/Fact';
import { StoredSwitch } from '../../../parts/developer/StoredSwitch';
import { switchFlagEnvironment } from '../environments';

const UNKNOWN_HOST = 'Could not get base API host';

function readBaseApiHost(): string {
  try {
    return zelkStorage.getString(appKeys.API_HOST_KEY) ?? appConfiguration.baseApiUrl;
  } catch (error) {
    console.error(UNKNOWN_HOST, JSON.stringify(error));
    return UNKNOWN_HOST;
  }
}

const FLAG_ENVIRONMENTS = [undefined, 'production', 'staging'];

function FlagEnvironment() {
  const dispatch = useAppDispatch();
  const [environment] = useZelkString(appKeys.UNLEASH_ENV_OVERRIDE);

  function choose(position: number) {
    const chosen = FLAG_ENVIRONMENTS[position];
    if (chosen === environment) return;
    showAlert('Switch flags?', 'You’ll be logged out and the app will restart.', [
      { text: 'Cancel', isCancel: true },
      { text: 'Switch', onPress: () => void switchFlagEnvironment(dispatch, chosen) },
    ]);
  }

  return (
    <Box gap="between-sm" py="padding-3xl">
      <Label.Md>Flag source</Label.Md>
      <ButtonSegmented
        choices={3}
        position={Math.max(0, FLAG_ENVIRONMENTS.indexOf(environment))}
        onPositionChange={choose}
        segmentContent={['Same as API', 'Live', 'Staging']}
        accessibilityLabel="Flag source"
      />
    </Box>
  );
}

/** Where the app gets its answers, what it records, and the ways to the other tools. */
export function GeneralRoute() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const [host] = useState(readBaseApiHost);

  return (
    <PageContent>
      <RowGroup title="Environment">
        <LinkRow icon="globe-regular" title="Base API host" note={host} onPress={() => navigateTo('SelectAPIHost')} />
        <FlagEnvironment />
      </RowGroup>
      <RowGroup title="Recording">
        <StoredSwitch
          storageKey={appKeys.PERFORMANCE_MONITORING_ENABLED}
          title="Performance monitor"
          note="Tab load times and their requests"
        />
        <StoredSwitch
          storageKey={appKeys.STARTUP_PROFILER_ENABLED}
          title="Start-up profiler"
          note="Records each start, beginning with the next one"
        />
      </RowGroup>
      <RowGroup title="Tools">
        <LinkRow
          icon="chart-bar-regular"
          title="Performance dashboard"
          onPress={() => navigateTo('PerformanceDashboard')}
        />
        <LinkRow
          icon="palette-regular"
          title="Component gallery"
          note="Opens the design system instead of the app"
          onPress={() => dispatch(setShowComponentGallery(true))}
        />
        <LinkRow icon="stack-regular" title="Team screens" onPress={() => navigateTo('TeamSettings')} />
      </RowGroup>
      <RowGroup title="Drawing">
        <StoredSwitch
          storageKey={appKeys.DISABLE_FULL_WINDOW_OVERLAY}
          title="Keep overlays inside the app"
          note="On iPhones, they otherwise open in their own window"
        />
      </RowGroup>
      <RowGroup title="This build">
        <Fact name="Version" value={getAppVersion} />
        <Fact name="Runtime" value={appConfiguration.runtimeVersion} />
        <Fact name="Built for" value={getEnvironmentName()} />
      </RowGroup>
    </PageContent>
  );
}
