import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { LinkRow, RowGroup } from '@kit/screen/rows';

interface Props {
  subject: string;
  /** Closes the sheet that the row is in. */
  onLeave?: () => void;
}

/** Leads to support from the page of what a member has paid for or earned. */
export function HelpRow({ subject, onLeave }: Props) {
  const { navigateTo } = useZelkNavigation();
  function getHelp() {
    onLeave?.();
    navigateTo('Support');
  }
  return (
    <RowGroup>
      <LinkRow icon="headset-regular" title={`Get help with this ${subject}`} onPress={getHelp} />
    </RowGroup>
  );
}
