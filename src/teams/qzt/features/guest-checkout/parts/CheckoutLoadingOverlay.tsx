import { BrickLoading } from '@kit/icons/BrickLoading';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Label } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface Props {
  text?: string;
  backgroundColor?: string;
}

/** Covers its parent while a checkout loads. */
export function CheckoutLoadingOverlay({ text = '', backgroundColor }: Props) {
  const { backgroundSecondary } = useZelkTheme();
  return (
    <View
      accessible
      role="progressbar"
      aria-label={text || 'Loading'}
      style={[styles.cover, { backgroundColor: backgroundColor ?? backgroundSecondary }]}
    >
      <BrickLoading width={36} height={36} />
      {text !== '' && <Label.Lg style={styles.text}>{text}</Label.Lg>}
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', zIndex: 1 },
  text: { marginTop: 24 },
});
