import { Platform, Pressable, type PressableProps, StyleSheet, View, type ViewProps } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import type { ZelkTheme } from '../theme/theme-object';
import { type CoreTextProps, Paragraph } from '../typography/CoreTypography';

/** The notices of older screens. */
export type NoticeType = 'negative' | 'positive' | 'warning' | 'outline' | (string & {});

function background(theme: ZelkTheme, type?: NoticeType): string {
  if (type === 'negative') return theme.backgroundNegative;
  if (type === 'positive') return theme.backgroundPositive;
  if (type === 'warning') return theme.backgroundWarning;
  return type === 'outline' ? 'transparent' : theme.backgroundNeutral;
}

function titleColor(theme: ZelkTheme, type?: NoticeType): string {
  if (type === 'negative') return theme.contentNegative;
  if (type === 'positive') return theme.contentPositive;
  return type === 'warning' ? theme.contentWarning : theme.contentAccent;
}

interface ContentContainerProps extends ViewProps {
  type?: NoticeType;
  size?: 'small' | (string & {});
}

export function ContentContainer({ type, size, style, ...rest }: ContentContainerProps) {
  const theme = useZelkTheme();
  const outline = type === 'outline' && { borderWidth: 1, borderColor: theme.contentAccent };
  return (
    <View
      {...rest}
      style={[
        styles.notice,
        size === 'small' ? styles.small : styles.regular,
        { backgroundColor: background(theme, type) },
        outline,
        style,
      ]}
    />
  );
}

export function TitleText({ type, style, ...rest }: CoreTextProps & { type?: NoticeType }) {
  const theme = useZelkTheme();
  return <Paragraph.Small {...rest} style={[styles.title, { color: titleColor(theme, type) }, style]} />;
}

export function ModalContainer({ style, ...rest }: Omit<PressableProps, 'style'> & Pick<ViewProps, 'style'>) {
  const { borderTransparent } = useZelkTheme();
  const border = Platform.OS === 'android' && { borderWidth: 1, borderColor: borderTransparent };
  return <Pressable {...rest} style={[styles.modal, border, style]} />;
}

const styles = StyleSheet.create({
  notice: { flexDirection: 'row', alignItems: 'center', borderRadius: 4, overflow: 'hidden', borderStyle: 'solid' },
  small: { paddingVertical: 8, paddingHorizontal: 16 },
  regular: { padding: 16 },
  title: { flexGrow: 1 },
  modal: { justifyContent: 'flex-end', alignSelf: 'center', zIndex: 9999 },
});
