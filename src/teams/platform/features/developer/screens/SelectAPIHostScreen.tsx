import { RowGroup } from '@app/teams/operations/features/account/parts/RowGroup';
import { useAppDispatch } from '@core/features/store/hooks';
import { getApiHosts } from '@core/services/config/hosts';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { Body, Label, Paragraph } from '@kit/typography/families';
import { showAlert } from '@platform/alert';
import { useState } from 'react';
import { View } from 'react-native';
import { ENVIRONMENTS, switchApiHost } from '../environments';
import { Column } from '../parts/Column';
import { ToolPage } from '../parts/ToolPage';

/** The environment that the app talks to. */
export function SelectAPIHostScreen() {
  const dispatch = useAppDispatch();
  const [{ apiHost: current }] = useState(getApiHosts);

  function choose({ name, apiHost }: (typeof ENVIRONMENTS)[number]) {
    if (apiHost === current) return;
    showAlert(`Switch to ${name}?`, 'You are signed out, and the app starts again.', [
      { text: 'Cancel', isCancel: true },
      { text: 'Switch', onPress: () => void switchApiHost(dispatch, apiHost) },
    ]);
  }

  return (
    <ToolPage title="API host" testID="select-api-host">
      <Column>
        <RowGroup>
          {ENVIRONMENTS.map((environment) => (
            <InteractiveRow
              key={environment.name}
              middle={
                <View>
                  <Label.Md>{environment.name}</Label.Md>
                  <Body.Xs color="element/foreground/content/on-surface-alternate">{environment.apiHost}</Body.Xs>
                </View>
              }
              trailing={<Radio isSelected={environment.apiHost === current} />}
              onPress={() => choose(environment)}
            />
          ))}
        </RowGroup>
        <Paragraph.Sm color="element/foreground/content/on-surface-alternate">
          A switch signs you out and starts the app again, so that nothing of one environment reaches another.
        </Paragraph.Sm>
      </Column>
    </ToolPage>
  );
}
