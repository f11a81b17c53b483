import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import type { ZelkTheme } from '@kit/theme/theme-object';
import { Children, type ReactNode } from 'react';
import { FlatList, type FlatListProps, View, type ViewStyle } from 'react-native';

export const paddingKeys = [
  'padding',
  'paddingTop',
  'paddingBottom',
  'paddingLeft',
  'paddingRight',
  'paddingVertical',
  'paddingHorizontal',
] as const;
export const gapKeys = ['gap'] as const;
type SpacingKey = (typeof paddingKeys)[number] | (typeof gapKeys)[number];
type SpacingGroup = 'between' | 'padding';

/** Names of theme lengths: "between-md", "padding-2xl", "layout/body/margin-standard". */
type SpacingProps = { [Key in SpacingKey]?: string };

interface StyleRequest {
  theme: ZelkTheme;
  props: SpacingProps;
}

type Lengths = Partial<Record<string, Partial<Record<string, number>>>>;

export const isLayoutToken = (token: string) => token.startsWith('layout/');

export function getStyle({ theme, keyValue, spacing }: { theme: ZelkTheme; keyValue: string; spacing: SpacingGroup }) {
  const { space, layout } = theme.newTheme as unknown as { space: Lengths; layout: Lengths };
  if (!isLayoutToken(keyValue)) return space[spacing]?.[keyValue];
  const [, group = '', entry = ''] = keyValue.split('/');
  return layout[group]?.[entry];
}

/** A name that the theme lacks is left out. */
export function createStyles({
  theme,
  props,
  keys,
  spacing,
}: StyleRequest & { keys: readonly SpacingKey[]; spacing: SpacingGroup }): ViewStyle {
  const entries = keys.flatMap((key) => {
    const keyValue: unknown = props[key];
    const length = typeof keyValue === 'string' && keyValue ? getStyle({ theme, keyValue, spacing }) : undefined;
    return length === undefined ? [] : [[key, length]];
  });
  return Object.fromEntries(entries);
}

export const createPaddingStyles = ({ theme, props }: StyleRequest) =>
  createStyles({ theme, props, keys: paddingKeys, spacing: 'padding' });
export const createGapStyles = ({ theme, props }: StyleRequest) =>
  createStyles({ theme, props, keys: gapKeys, spacing: 'between' });

function useSpacing(props: SpacingProps) {
  const theme = useZelkTheme();
  return [createGapStyles({ theme, props }), createPaddingStyles({ theme, props })];
}

type Props = SpacingProps & { children?: ReactNode };

/** A plain container, spaced by names of theme lengths. */
export function Section({ children, ...spacing }: Props) {
  return <View style={useSpacing(spacing)}>{children}</View>;
}

/** Scrolls sideways. */
export function ScrollViewSection({ children, ...spacing }: Props) {
  return <HorizontalScroller contentContainerStyle={useSpacing(spacing)}>{children}</HorizontalScroller>;
}

/** Scrolls sideways over the full width. */
export const CarouselSection = ({ children, ...spacing }: Props) => (
  <View style={{ width: '100%' }}>
    <ScrollViewSection {...spacing}>{Children.toArray(children)}</ScrollViewSection>
  </View>
);

export function FlatListSection<Item>({ list, ...spacing }: SpacingProps & { list: FlatListProps<Item> }) {
  return (
    <FlatList
      keyboardShouldPersistTaps="handled"
      {...list}
      contentContainerStyle={[useSpacing(spacing), list.contentContainerStyle]}
    />
  );
}
