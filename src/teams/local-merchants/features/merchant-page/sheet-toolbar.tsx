import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { ToolbarElevatedProps } from '@kit/surfaces/toolbar/types';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

/** The toolbar of a sheet that shows a merchant's page. The title comes up as the content scrolls. */
export function createPdpSheetToolbarProps(
  onPress: () => void,
  title?: string,
  backgroundColor = 'transparent',
): ToolbarElevatedProps {
  const text = title?.trim();
  return {
    actionLeft: <ButtonIcon icon="x-bold" size="medium" color="harmony" accessibilityLabel="Close" onPress={onPress} />,
    isAnimated: true,
    hasNotch: true,
    hasBorder: false,
    hasBackground: false,
    style: { backgroundColor },
    ...(text && {
      mainContent: (
        <View style={styles.title}>
          <Heading.Xs numberOfLines={1} maxFontSizeMultiplier={1.5}>
            {text}
          </Heading.Xs>
        </View>
      ),
    }),
  };
}

const styles = StyleSheet.create({ title: { width: '100%', alignItems: 'center', paddingHorizontal: 44 } });
