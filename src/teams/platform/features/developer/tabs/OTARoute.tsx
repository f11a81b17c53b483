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
          note="Updates come from the staging channel at once"
        />
        <StoredSwitch
          storageKey={appKeys.OTA_FORCE_FOREGROUND_RELOAD}
          title="Apply at every return"
          note="From the next start on, a downloaded update doesn’t wait for five minutes away"
        />
      </RowGroup>
    </PageContent>
  );
}
