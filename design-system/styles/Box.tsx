import type { ReactNode, Ref } from 'react';
import { type DimensionValue, type HostInstance, View, type ViewProps, type ViewStyle } from 'react-native';
import type { ColorToken } from '../theme/color-tokens';
import type { RootTheme } from '../theme/root-theme';
import { useZelkTheme } from '../theme/ThemeProvider';
import {
  BETWEEN,
  type BetweenToken,
  CONTENT,
  type ContentToken,
  LAYOUT,
  PADDING,
  type PaddingToken,
  RADIUS,
  type RadiusToken,
  STROKE,
  type StrokeToken,
} from '../tokens/sizes';
import { Announcement } from '../typography/Announcement';

type Size = ContentToken | DimensionValue;

interface TokenProps {
  gap?: BetweenToken;
  rowGap?: BetweenToken;
  columnGap?: BetweenToken;
  mt?: BetweenToken;
  mb?: BetweenToken;
  ml?: BetweenToken;
  mr?: BetweenToken;
  mx?: BetweenToken | 'margin-standard';
  my?: BetweenToken;
  margin?: BetweenToken;
  marginTop?: BetweenToken;
  marginBottom?: BetweenToken;
  p?: PaddingToken;
  px?: PaddingToken;
  py?: PaddingToken;
  pt?: PaddingToken;
  pb?: PaddingToken;
  pl?: PaddingToken;
  pr?: PaddingToken;
  padding?: PaddingToken;
  paddingTop?: PaddingToken;
  paddingBottom?: PaddingToken;
  radius?: RadiusToken;
  borderRadius?: RadiusToken;
  borderWidth?: StrokeToken;
  bg?: ColorToken;
  backgroundColor?: ColorToken;
  borderColor?: ColorToken;
  w?: Size;
  h?: Size;
  width?: Size;
  height?: Size;
  minH?: Size;
}

type PlainProps = Pick<
  ViewStyle,
  | 'flex'
  | 'flexGrow'
  | 'flexShrink'
  | 'flexBasis'
  | 'flexDirection'
  | 'flexWrap'
  | 'alignItems'
  | 'justifyContent'
  | 'alignSelf'
  | 'overflow'
  | 'position'
  | 'top'
  | 'right'
  | 'bottom'
  | 'left'
>;

export interface BoxProps extends TokenProps, PlainProps, Omit<ViewProps, keyof TokenProps | keyof PlainProps> {
  children?: ReactNode;
  ref?: Ref<HostInstance>;
}

const between: Record<string, number> = { ...BETWEEN, 'margin-standard': LAYOUT.body['margin-standard'] };
const content: Record<string, number> = CONTENT;

/** The style property that a token property sets, and the table that its names come from. */
const tokenProps: Record<keyof TokenProps, [style: keyof ViewStyle, table: Record<string, number> | 'color']> = {
  gap: ['gap', between],
  rowGap: ['rowGap', between],
  columnGap: ['columnGap', between],
  mt: ['marginTop', between],
  mb: ['marginBottom', between],
  ml: ['marginLeft', between],
  mr: ['marginRight', between],
  mx: ['marginHorizontal', between],
  my: ['marginVertical', between],
  margin: ['margin', between],
  marginTop: ['marginTop', between],
  marginBottom: ['marginBottom', between],
  p: ['padding', PADDING],
  px: ['paddingHorizontal', PADDING],
  py: ['paddingVertical', PADDING],
  pt: ['paddingTop', PADDING],
  pb: ['paddingBottom', PADDING],
  pl: ['paddingLeft', PADDING],
  pr: ['paddingRight', PADDING],
  padding: ['padding', PADDING],
  paddingTop: ['paddingTop', PADDING],
  paddingBottom: ['paddingBottom', PADDING],
  radius: ['borderRadius', RADIUS],
  borderRadius: ['borderRadius', RADIUS],
  borderWidth: ['borderWidth', STROKE],
  bg: ['backgroundColor', 'color'],
  backgroundColor: ['backgroundColor', 'color'],
  borderColor: ['borderColor', 'color'],
  w: ['width', content],
  h: ['height', content],
  width: ['width', content],
  height: ['height', content],
  minH: ['minHeight', content],
};

const plainProps = new Set<string>([
  'flex',
  'flexGrow',
  'flexShrink',
  'flexBasis',
  'flexDirection',
  'flexWrap',
  'alignItems',
  'justifyContent',
  'alignSelf',
  'overflow',
  'position',
  'top',
  'right',
  'bottom',
  'left',
] satisfies (keyof PlainProps)[]);

/** Splits the properties into a style and what the view takes itself. */
function splitProps(props: Record<string, unknown>, theme: RootTheme) {
  const style: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  for (const name in props) {
    const value = props[name];
    const token = tokenProps[name as keyof TokenProps];
    if (plainProps.has(name)) style[name] = value;
    else if (!token) rest[name] = value;
    else if (value !== undefined) {
      const [property, table] = token;
      const named = table === 'color' ? theme.color[value as ColorToken] : table[value as string];
      const isSize = table === content;
      style[property] = named ?? (isSize ? value : undefined);
    }
  }
  return { style, rest };
}

/** A view whose properties take token names. Phones say the texts that are written in an alert or a status, too. */
export function Box({ style, ...props }: BoxProps) {
  const { newTheme } = useZelkTheme();
  const split = splitProps(props, newTheme);
  const view = <View {...split.rest} style={[split.style, style]} />;
  if (props.role !== 'alert' && props.role !== 'status') return view;
  return (
    <>
      {view}
      <Announcement isNews>{props.children}</Announcement>
    </>
  );
}
