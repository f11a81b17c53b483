import { reportError } from '@core/services/errors/report-error';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { showErrorBanner, showInfoBanner } from '@kit/toasts/banners';
import { useState } from 'react';

/** Breaks things on purpose, to see what a member would see. */
export function TestScreen() {
  const [isBroken, setIsBroken] = useState(false);
  if (isBroken) throw new Error('Broken on purpose');

  function report() {
    reportError(new Error('Reported on purpose'), { source: 'developer-options' });
    showInfoBanner('Reported');
  }

  return (
    <Page title="Failures" testID="failures">
      <RowGroup>
        <LinkRow title="Break this screen" note="Shows its error page" onPress={() => setIsBroken(true)} />
        <LinkRow title="Send a crash report" onPress={report} />
        <LinkRow
          title="Show an error"
          onPress={() => showErrorBanner('Something went wrong', 'Nothing did, this is a test.')}
        />
      </RowGroup>
    </Page>
  );
}
