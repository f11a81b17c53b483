import { useAppDispatch } from '@core/features/store/hooks';
import { getApiHosts } from '@core/services/config/hosts';
import { Radio } from '@kit/controls/selection/Radio';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { showAlert } from '@platform/alert';
import { useState } from 'react';
import { ENVIRONMENTS, switchApiHost } from '../environments';

/** The environment that the app talks to. */
export function SelectAPIHostScreen() {
  const dispatch = useAppDispatch();
  const [{ apiHost: current }] = useState(getApiHosts);

  function choose({ name, apiHost }: (typeof ENVIRONMENTS)[number]) {
    if (apiHost === current) return;
    showAlert(`Switch to ${name}?`, 'You’ll be logged out and the app will restart.', [
      { text: 'Cancel', isCancel: true },
      { text: 'Switch', onPress: () => void switchApiHost(dispatch, apiHost) },
    ]);
  }

  return (
    <Page title="API host" testID="select-api-host">
      <RowGroup>
        {ENVIRONMENTS.map((environment) => (
          <ItemRow
            key={environment.name}
            title={environment.name}
            note={environment.apiHost}
            trailing={<Radio isSelected={environment.apiHost === current} />}
            onPress={() => choose(environment)}
          />
        ))}
      </RowGroup>
      <Secondary.Sm>
        Switching signs you out and restarts the app, so nothing carries over between environments.
      </Secondary.Sm>
    </Page>
  );
}
