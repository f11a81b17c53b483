import { openLink } from '@core/services/links/open-link';
import { isValidDeepLink } from '@core/services/navigation/linking-screens';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { useState } from 'react';
import { Column } from '../parts/Column';
import { ToolPage } from '../parts/ToolPage';

/** Follows a link as a letter, a push or another program would hand it over. */
export function PlaygroundScreen() {
  const [link, setLink] = useState<string>(DEEP_LINK_SCHEME);
  return (
    <ToolPage title="Playground" testID="playground">
      <Column>
        <TextEntry
          label="Link"
          value={link}
          onChangeText={setLink}
          autoCapitalize="none"
          autoCorrect={false}
          helperText={isValidDeepLink(link) ? 'The app has a screen for it.' : 'The app has no screen for it.'}
        />
        <Button content="Follow" size="large" behavior="fill" onPress={() => void openLink(link)} />
      </Column>
    </ToolPage>
  );
}
