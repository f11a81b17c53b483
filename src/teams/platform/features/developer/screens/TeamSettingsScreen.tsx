import { PageFrame } from '@kit/screen/Page';
import { type Tab, Tabs } from '../../../parts/developer/Tabs';
import { LocalMerchantsRoute } from '../tabs/LocalMerchantsRoute';
import { PlatformRoute } from '../tabs/PlatformRoute';

const tabs: Tab[] = [
  { title: 'Platform', content: PlatformRoute },
  { title: 'Local merchants', content: LocalMerchantsRoute },
];

/** Each team's own screens for trying things out. */
export function TeamSettingsScreen() {
  return (
    <PageFrame title="Team screens" testID="team-settings">
      <Tabs label="Teams" tabs={tabs} />
    </PageFrame>
  );
}
