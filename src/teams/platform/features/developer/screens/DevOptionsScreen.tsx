import { PageFrame } from '@kit/screen/Page';
import { type Tab, Tabs } from '../../../parts/developer/Tabs';
import { AuthRoute } from '../tabs/AuthRoute';
import { DiagnosticsRoute } from '../tabs/DiagnosticsRoute';
import { ExperimentsRoute } from '../tabs/ExperimentsRoute';
import { GeneralRoute } from '../tabs/GeneralRoute';
import { OTARoute } from '../tabs/OTARoute';
import { ScreensRoute } from '../tabs/ScreensRoute';

const tabs: Tab[] = [
  { title: 'General', content: GeneralRoute },
  { title: 'Screens', content: ScreensRoute },
  { title: 'Flags', content: ExperimentsRoute },
  { title: 'Session', content: AuthRoute },
  { title: 'Diagnostics', content: DiagnosticsRoute },
  { title: 'Updates', content: OTARoute },
];

/** Looks into the running app and steers it. */
export function DevOptionsScreen() {
  return (
    <PageFrame title="Developer options" testID="dev-options">
      <Tabs label="Developer options" tabs={tabs} />
    </PageFrame>
  );
}
