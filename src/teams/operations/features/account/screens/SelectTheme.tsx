import { Radio } from '@kit/controls/selection/Radio';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { themeTypes } from '@kit/theme/options';
import { APP_THEME } from '@platform/key-value/keys';
import { useZelkString } from '@platform/key-value/zelk-storage';
import { View } from 'react-native';

const CHOICES = [
  { theme: themeTypes.System, icon: 'devices-regular', title: 'Automatic', note: 'Match your device settings' },
  { theme: themeTypes.Light, icon: 'sun-regular', title: 'Light', note: undefined },
  { theme: themeTypes.Dark, icon: 'moon-regular', title: 'Dark', note: undefined },
] as const;

/** The choice shows at once: the whole app is drawn from it. */
export default function SelectTheme() {
  const [stored = themeTypes.System, choose] = useZelkString(APP_THEME);
  return (
    <Page testID="select-theme" heading="Appearance">
      <View role="radiogroup" aria-label="Appearance">
        <RowGroup>
          {CHOICES.map(({ theme, icon, title, note }) => (
            <ItemRow
              key={theme}
              icon={icon}
              title={title}
              note={note}
              trailing={<Radio isSelected={stored === theme} />}
              onPress={() => choose(theme)}
            />
          ))}
        </RowGroup>
      </View>
    </Page>
  );
}
