import { isAndroid } from '@core/services/config/platform-facts';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet, View, type ViewProps } from 'react-native';

/** Android draws the shadow of a box without a border as a grey rim. */
const rim = isAndroid ? { borderWidth: 1, borderColor: 'transparent' } : undefined;

export function ImageContainer({ style, ...rest }: ViewProps) {
  const { borderOpaque } = useZelkTheme();
  return <View {...rest} style={[styles.image, styles.soft, rim, { borderBottomColor: borderOpaque }, style]} />;
}

export const ModalContainer = ({ style, ...rest }: ViewProps) => <View {...rest} style={[styles.modal, style]} />;

export const SkeletonContainer = ({ style, ...rest }: ViewProps) => <View {...rest} style={[styles.skeleton, style]} />;

export const SkeletonInfoBlockContainer = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.block, styles.soft, rim, style]} />
);

export const CardSheetContainer = ({ style, ...rest }: ViewProps) => <View {...rest} style={[styles.sheet, style]} />;

const styles = StyleSheet.create({
  soft: { boxShadow: '0 2px 8px rgba(20, 22, 29, 0.06)' },
  image: { width: '100%', height: 72, borderBottomWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  modal: { borderRadius: 24, alignItems: 'center' },
  skeleton: { alignItems: 'center' },
  block: { gap: 16, borderRadius: 12, minHeight: 272 },
  sheet: { borderTopLeftRadius: 32, borderTopRightRadius: 32 },
});
