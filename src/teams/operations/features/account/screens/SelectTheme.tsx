import { FormPage } from '@app/teams/platform/features/sign-in/parts/FormPage';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Radio } from '@kit/controls/selection/Radio';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { themeTypes } from '@kit/theme/options';
import { Body, Label } from '@kit/typography/families';
import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { View } from 'react-native';
import { RowGroup } from '../parts/RowGroup';

const CHOICES = [
  { theme: themeTypes.System, icon: 'devices-regular', title: 'Automatic', note: 'As your device is set' },
  { theme: themeTypes.Light, icon: 'sun-regular', title: 'Light', note: undefined },
  { theme: themeTypes.Dark, icon: 'moon-regular', title: 'Dark', note: undefined },
] as const;

/** The choice shows at once: the whole app is drawn from it. */
export default function SelectTheme() {
  const [stored = themeTypes.System, choose] = useZelkString(APP_THEME);
  return (
    <FormPage testID="select-theme" title="Appearance">
      <View role="radiogroup" aria-label="Appearance">
        <RowGroup>
          {CHOICES.map(({ theme, icon, title, note }) => (
            <InteractiveRow
              key={theme}
              leading={<Thumbnail icon={icon} />}
              middle={
                <View>
                  <Label.Md>{title}</Label.Md>
                  {note && <Body.Xs color="element/foreground/content/on-surface-alternate">{note}</Body.Xs>}
                </View>
              }
              trailing={<Radio isSelected={stored === theme} />}
              onPress={() => choose(theme)}
            />
          ))}
        </RowGroup>
      </View>
    </FormPage>
  );
}
