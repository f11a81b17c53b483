import { RowGroup } from '@app/teams/operations/features/account/parts/RowGroup';
import { appKeys } from '@platform/key-value/keys';
import { UpdatesDebugPanel } from '../../update-debug-panel/UpdatesDebugPanel';
import { STAGING_CHANNEL } from '../../updates/OverTheAirUpdates';
import { Column } from '../parts/Column';
import { StoredSwitch } from '../parts/StoredSwitch';

/** New code for the app without the store. */
export function OTARoute() {
  return (
    <Column>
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
    </Column>
  );
}
