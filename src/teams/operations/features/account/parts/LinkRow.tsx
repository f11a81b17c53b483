import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Body, Label } from '@kit/typography/families';
import { View } from 'react-native';

interface Props {
  icon?: IconToken;
  title: string;
  note?: string;
  /** Leads out of the app. */
  isOutward?: boolean;
  onPress: () => void;
  testID?: string;
}

export function LinkRow({ icon, title, note, isOutward = false, onPress, testID }: Props) {
  return (
    <InteractiveRow
      style={{ paddingVertical: 6 }}
      testID={testID}
      leading={icon && <Thumbnail icon={icon} />}
      middle={
        <View>
          <Label.Md>{title}</Label.Md>
          {note && <Body.Xs color="element/foreground/content/on-surface-alternate">{note}</Body.Xs>}
        </View>
      }
      trailing={
        <Icon
          token={isOutward ? 'arrow-up-right-regular' : 'caret-right-regular'}
          size="content-xs"
          color="element/foreground/content/on-surface-alternate"
        />
      }
      onPress={onPress}
    />
  );
}
