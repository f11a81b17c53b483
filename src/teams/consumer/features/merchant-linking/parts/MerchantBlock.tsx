import type { SwitchableMerchant } from '@core/features/wallet/knot';
import { ownValue } from '@core/services/utilities/own-value';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { PressableCard } from '@kit/surfaces/screens/PressableCard';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';

interface Props {
  merchant: SwitchableMerchant;
  /** What paying there earns. */
  note?: string;
  isLinking: boolean;
  onLink: () => void;
}

const MARKS: Record<SwitchableMerchant['status'], { icon: IconToken; words: string }> = {
  unlinked: { icon: 'plus-bold', words: 'not linked' },
  failed: { icon: 'arrow-clockwise-bold', words: 'failed, try again' },
  pending: { icon: 'clock-regular', words: 'on its way' },
  linked: { icon: 'check-bold', words: 'linked' },
};

/** One merchant and whether the program's card is on file there. */
export function MerchantBlock({ merchant: { name, logoUrl, status }, note, isLinking, onLink }: Props) {
  const { color } = useZelkTheme().newTheme;
  const { icon, words } = ownValue(MARKS, status) ?? MARKS.pending;
  const isWidestText = useIsWidestText();
  const canLink = status === 'unlinked' || status === 'failed';
  const marker = {
    backgroundColor: color['element/background/container-lowest'],
    borderColor: color['element/foreground/contour/outline-alternate'],
    // At the logo's corner, also where the block is wider.
    right: isWidestText ? '30%' : 17,
  } as const;
  return (
    <PressableCard
      role="button"
      aria-label={`${note ? `${name} ${note}` : name}, ${words}`}
      aria-disabled={!canLink}
      disabled={!canLink || isLinking}
      onPress={onLink}
      style={[styles.block, { width: isWidestText ? '49%' : '32%' }]}
    >
      <View aria-hidden>
        {logoUrl ? (
          <Thumbnail variant="image" size="lg" src={logoUrl} />
        ) : (
          <Thumbnail size="lg" icon="storefront-regular" />
        )}
      </View>
      <View style={[styles.marker, marker]}>
        {isLinking ? (
          <LoaderTripleDot size="small" color="element/foreground/content/on-surface" />
        ) : (
          <Icon token={icon} size="content-2xs" />
        )}
      </View>
      <View style={styles.texts}>
        {/* Several stand side by side: a long name in large text would lie over the next one. */}
        <Label.Sm numberOfLines={2} maxFontSizeMultiplier={1.4} style={styles.name}>
          {/* With the note the texts read as in the button's name. */}
          {note ? `${name} ` : name}
        </Label.Sm>
        {note && (
          <Label.Xs color="visual/accent/accent-primary" maxFontSizeMultiplier={1.4} style={styles.name}>
            {note}
          </Label.Xs>
        )}
      </View>
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 104, alignItems: 'center', gap: 8, paddingTop: 4 },
  marker: {
    position: 'absolute',
    top: 37,
    width: 24,
    height: 24,
    borderRadius: 12,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  texts: { width: '100%' },
  name: { textAlign: 'center' },
});
