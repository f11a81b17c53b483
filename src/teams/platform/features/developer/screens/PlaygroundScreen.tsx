import { openLink } from '@core/services/links/open-link';
import { isValidDeepLink } from '@core/services/navigation/linking-screens';
import { DEEP_LINK_SCHEME } from '@core/services/navigation/route-names';
import { Button } from '@kit/controls/buttons/Button';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Page } from '@kit/screen/Page';
import { useState } from 'react';

/** Follows a link as a letter, a push or another program would hand it over. */
export function PlaygroundScreen() {
  const [link, setLink] = useState<string>(DEEP_LINK_SCHEME);
  return (
    <Page title="Playground" testID="playground">
      <TextEntry
        label="Link"
        value={link}
        onChangeText={setLink}
        autoCapitalize="none"
        helperText={isValidDeepLink(link) ? 'The app has a screen for it.' : 'The app has no screen for it.'}
      />
      <Button content="Follow" size="large" behavior="fill" onPress={() => void openLink(link)} />
    </Page>
  );
}
