import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ZelkTheme } from '@kit/theme/theme-object';
import type { CoreTextProps } from '@kit/typography/CoreTypography';
import type { GrowingTextStyle } from '@kit/typography/text-scale';
import type { ComponentType } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';

type Plain<Props> = Omit<Props, 'style'> & { style?: unknown };

/** A text of the older kit with a fixed style; what a caller passes as style lies over it. */
export function themedText<Own extends object = object>(
  Base: ComponentType<CoreTextProps>,
  styleOf: (theme: ZelkTheme, props: Own) => GrowingTextStyle,
) {
  return function ThemedText({ style, ...props }: CoreTextProps & Own) {
    const theme = useZelkTheme();
    return <Base {...(props as CoreTextProps)} style={[styleOf(theme, props as unknown as Own), style]} />;
  };
}

export function themedView<Own extends object = object>(styleOf: (theme: ZelkTheme, props: Own) => ViewStyle) {
  // biome-ignore lint/correctness/noComponentHookFactories: called once a part, when its module loads.
  return function ThemedView({ style, ...props }: ViewProps & Own) {
    const theme = useZelkTheme();
    return (
      <View {...(props as Plain<ViewProps> as ViewProps)} style={[styleOf(theme, props as unknown as Own), style]} />
    );
  };
}
