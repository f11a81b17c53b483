import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { useRevealToolbarSkip } from '../hooks';
import { SundrelLogo, TOOLBAR_LOGO_HEIGHT, TOOLBAR_LOGO_WIDTH } from './SundrelLogo';

interface Props {
  /** Where the logo stands between the two ends. */
  alignment?: ViewStyle['justifyContent'];
  /** The landing screen has a larger logo of its own. */
  hasLogo: boolean;
  /** False where the screen's own button goes on. */
  canSkip: boolean;
}

/** Leaves the game and skips through the reveal. */
export function SundrelToolbar({ alignment = 'center', hasLogo, canSkip }: Props) {
  const { top } = useZelkSafeInsets();
  const goBack = useGoBack();
  const skip = useRevealToolbarSkip();
  return (
    <View style={[styles.toolbar, { top }]}>
      <View style={styles.end}>
        <ButtonIcon icon="x-bold" color="secondary" size="small" aria-label="Close the game" onPress={goBack} />
      </View>
      <View style={[styles.inner, { justifyContent: alignment }]}>
        {hasLogo && (
          <View style={styles.logo}>
            <SundrelLogo />
          </View>
        )}
      </View>
      <View style={[styles.end, styles.trailing]}>
        {skip && canSkip && <Button content="Skip" color="secondary" size="small" onPress={skip} style={styles.skip} />}
      </View>
    </View>
  );
}

/** The room that a screen's content leaves for the bar. */
export const TOOLBAR_HEIGHT = 64;

const styles = StyleSheet.create({
  toolbar: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    height: TOOLBAR_HEIGHT,
    paddingHorizontal: 20,
    pointerEvents: 'box-none',
  },
  end: { width: 80, alignItems: 'flex-start' },
  trailing: { alignItems: 'flex-end' },
  skip: { alignSelf: 'flex-end' },
  inner: { flex: 1, flexDirection: 'row', pointerEvents: 'none' },
  logo: { width: TOOLBAR_LOGO_WIDTH, height: TOOLBAR_LOGO_HEIGHT },
});
