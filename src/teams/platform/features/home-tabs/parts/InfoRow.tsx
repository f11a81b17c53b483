import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Strong } from '@kit/screen/text';

interface Props {
  title: string;
  leadingIcon: IconToken;
  onPress: () => void;
  testID?: string;
}

export function InfoRow({ title, leadingIcon, onPress, testID }: Props) {
  return (
    <InteractiveRow
      testID={testID}
      variant="container"
      leading={<Icon token={leadingIcon} size="icon-lg" />}
      middle={<Strong.Sm>{title}</Strong.Sm>}
      trailing={<Icon token="caret-right-bold" size="icon-sm" />}
      onPress={onPress}
    />
  );
}
