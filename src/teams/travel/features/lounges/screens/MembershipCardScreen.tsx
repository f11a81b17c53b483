import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Page } from '@kit/screen/Page';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { LoungeAccess } from '../parts/LoungeAccess';

export default function MembershipCardScreen() {
  const { navigateTo } = useZelkNavigation();
  return (
    <Page title="Lounge card">
      <LoungeAccess showDetails />
      <RowGroup>
        <LinkRow icon="info-regular" title="How it works" onPress={() => navigateTo('PassInstructions')} />
        <LinkRow icon="armchair-regular" title="Find a lounge" onPress={() => navigateTo('PriorityPass')} />
      </RowGroup>
    </Page>
  );
}
