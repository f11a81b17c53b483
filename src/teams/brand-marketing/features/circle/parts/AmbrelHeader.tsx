/*
 * Draws the row of controls over the circle's pages: a button to leave, the logo, and on some
 * pages a second action. The page's behavior is looked up in CONTROLS, which settles the icon on
 * the left and the label on the right, while the page itself supplies what the buttons do.
 * AmbrelHeader only sets the dark theme, and HeaderRow inside it reads that theme and draws.
 */
import { Button } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { useGoBack } from '@kit/controls/navigation-buttons/use-go-back';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { StyleSheet, View } from 'react-native';
import { AmbrelLogo } from './AmbrelLogo';

export type ScreenBehavior =
  'AmbrelEntry' | 'AmbrelIntro' | 'AmbrelLanding' | 'AmbrelApplication' | 'AmbrelSubmitted' | 'AmbrelHome';

type Control = 'skip' | 'replay' | 'optOut';

/**
 * Being a Record over ScreenBehavior, this table fails to compile until a new behavior gets its
 * entry. A missing action means that the right side stays empty.
 */
const CONTROLS: Record<ScreenBehavior, { leave: 'close' | 'back'; action?: Control }> = {
  AmbrelEntry: { leave: 'close', action: 'skip' },
  AmbrelIntro: { leave: 'close', action: 'skip' },
  AmbrelLanding: { leave: 'close', action: 'replay' },
  AmbrelApplication: { leave: 'back' },
  AmbrelSubmitted: { leave: 'close' },
  AmbrelHome: { leave: 'close', action: 'optOut' },
};

const LABELS: Record<Control, string> = { skip: 'Skip', replay: 'Replay intro', optOut: 'Don’t show again' };

interface Props {
  behavior: ScreenBehavior;
  /** Replaces going back. */
  onLeave?: () => void;
  /**
   * Without this handler no action button is drawn, even where CONTROLS names one.
   */
  onAction?: () => void;
}

/** The controls over the circle's own pages. They lie on the page's picture and don't scroll. */
export function AmbrelHeader({ behavior, onLeave, onAction }: Props) {
  // A component reads the theme of the provider above it, not of one that it renders itself. That
  // is why the hooks sit in HeaderRow: called here, useZelkTheme would return the page's theme.
  return (
    <ThemeProvider colorOptions={{ mode: 'dark' }}>
      <HeaderRow behavior={behavior} onLeave={onLeave} onAction={onAction} />
    </ThemeProvider>
  );
}

function HeaderRow({ behavior, onLeave, onAction }: Props) {
  const goBack = useGoBack();
  const { top } = useZelkSafeInsets();
  const material = { backgroundColor: useZelkTheme().newTheme.color['visual/background/material/overlay/regular'] };
  const { leave, action } = CONTROLS[behavior];
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={[styles.side, styles.left]}>
        <ButtonIcon
          icon={leave === 'back' ? 'arrow-left-regular' : 'x-regular'}
          treatment="ghost"
          size="medium"
          accessibilityLabel={leave === 'back' ? 'Back' : 'Close'}
          onPress={onLeave ?? goBack}
          style={material}
        />
      </View>
      <AmbrelLogo size="content-lg" height={28} />
      <View style={[styles.side, styles.right]}>
        {action && onAction && (
          <Button
            content={LABELS[action]}
            treatment="ghost"
            size="small"
            maxFontSizeMultiplier={1.25}
            onPress={onAction}
            style={material}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The row lies outside the layout, so the page has to leave room for it. React Native counts
 * padding within minHeight: with a top inset of 47, the logo's 28 already make the row 75 high,
 * and the minimum of 56 no longer matters.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 0,
    zIndex: 1,
    width: '100%',
    maxWidth: 600,
    minHeight: 56,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: LAYOUT.toolbar['margin-small'],
  },
  side: { flexGrow: 1, flexDirection: 'row' },
  /** Shares the free room with the other side, which centers the mark unless an action is wide. */
  left: { flexBasis: 44 },
  right: { justifyContent: 'flex-end' },
});
