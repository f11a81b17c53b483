import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';

/** Leads to support from the page of what a member has paid for or earned. */
export function HelpRow({ subject }: { subject: string }) {
  const { navigateTo } = useZelkNavigation();
  return (
    <RowGroup>
      <LinkRow icon="headset-regular" title={`Get help with this ${subject}`} onPress={() => navigateTo('Support')} />
    </RowGroup>
  );
}
