import { PageContent } from '@kit/screen/Page';
import { RowGroup } from '@kit/screen/rows';
import { appKeys } from '@platform/key-value/keys';
import { StoredSwitch } from '../../../parts/developer/StoredSwitch';
import { UpdatesDebugPanel } from '../../update-debug-panel/UpdatesDebugPanel';
import { STAGING_CHANNEL } from '../../updates/OverTheAirUpdates';

/** New code for the app without the store. */
export function OTARoute() {
  return (
    <PageContent>
      <UpdatesDebugPanel />
      <RowGroup title="For testing">
        <StoredSwitch
          storageKey={STAGING_CHANNEL}
          title="Staging channel"
          note="Switches to staging updates right away"
        />
        <StoredSwitch
          storageKey={appKeys.OTA_FORCE_FOREGROUND_RELOAD}
          title="Apply on every return"
          note="After the next start, updates apply without the five-minute wait"
        />
      </RowGroup>
    </PageContent>
  );
}
