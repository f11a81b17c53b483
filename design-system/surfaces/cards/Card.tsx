import { type ComponentRef, memo, type ReactNode, type Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getShadow } from '../../shadows/shadow-text';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ShadowKind, ShadowSize } from '../../tokens/shadows';
import { Cutout } from './Cutout';
import {
  CARD_WITH_CUTOUT_RADIUS_CONFIG,
  type CardLayout,
  cornerStyle,
  paddingStyle,
  SIMPLE_LAYOUT_CONFIG,
} from './card-layout';

export interface CardProps {
  variant?: 'simple' | 'featured' | (string & {});
  extension?: 'none' | 'menu' | 'cutout' | (string & {});
  layout?: CardLayout;
  /** "fill-vertical": as tall as its container; otherwise as tall as its content. */
  behavior?: 'hug-vertical' | 'fill-vertical';
  shadowToken?: ShadowKind;
  shadowMode?: ShadowSize;
  /** The main content; children when not given. */
  mainSlot?: ReactNode;
  /** Rows under the main content (extension "menu"), or what the attached cutout holds (extension "cutout"). */
  list?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  ref?: Ref<ComponentRef<typeof View>>;
  children?: ReactNode;
}

/** A raised surface that groups content. */
export const Card = memo(function Card({ variant = 'simple', extension = 'none', ...props }: CardProps) {
  if (variant !== 'simple' && variant !== 'featured') return <SimpleCard {...props} list={undefined} />;
  const Surface = variant === 'featured' ? FeaturedCard : SimpleCard;
  if (extension === 'menu') return <Surface {...props} />;
  if (extension !== 'cutout') return <Surface {...props} list={undefined} />;
  return <CardWithCutout {...props} Surface={Surface} />;
});

type FormProps = Omit<CardProps, 'variant' | 'extension'>;

function SimpleCard(props: FormProps) {
  const { newTheme } = useZelkTheme();
  return (
    <CardSurface
      {...props}
      surface={{
        backgroundColor: newTheme.color['element/background/surface'],
        borderColor: newTheme.color['element/foreground/contour/divider'],
        borderWidth: StyleSheet.hairlineWidth,
      }}
    />
  );
}

/** Stands out from the cards around it by its area's own tone. */
function FeaturedCard(props: FormProps) {
  const { newTheme } = useZelkTheme();
  return (
    <CardSurface {...props} surface={{ backgroundColor: newTheme.color['action/background/context-container'] }} />
  );
}

function CardWithCutout({ Surface, list, style, ...props }: FormProps & { Surface: typeof SimpleCard }) {
  const theme = useZelkTheme();
  const { layout = 'balanced' } = props;
  const { place, look } = splitStyle(style);
  return (
    <View style={[styles.pair, props.behavior === 'fill-vertical' && styles.fill, place]}>
      <Surface {...props} style={[cornerStyle(CARD_WITH_CUTOUT_RADIUS_CONFIG[layout], theme), look]} />
      {list && <Cutout layout={layout}>{list}</Cutout>}
    </View>
  );
}

const placing = /^(margin.*|alignSelf|position|top|right|bottom|left|zIndex|(min|max)?width)$/i;

/** Where a caller places the card, its shadow goes along; the rest of the style belongs to the surface. */
function splitStyle(style: StyleProp<ViewStyle>) {
  const own = Object.entries(StyleSheet.flatten(style) ?? {});
  return {
    place: Object.fromEntries(own.filter(([property]) => placing.test(property) || property.endsWith('Radius'))),
    look: Object.fromEntries(own.filter(([property]) => !placing.test(property))),
  };
}

function CardSurface({
  layout = 'balanced',
  behavior = 'hug-vertical',
  shadowToken = 'combo',
  shadowMode = 'mediumBottom',
  mainSlot,
  list,
  surface,
  style,
  testID,
  ref,
  children,
}: FormProps & { surface: ViewStyle }) {
  const theme = useZelkTheme();
  const { radius, space } = theme.newTheme;
  const spacing = SIMPLE_LAYOUT_CONFIG[layout];
  const growth = behavior === 'fill-vertical' && styles.fill;
  const shadow = getShadow({ mode: theme.type });
  const { place, look } = splitStyle(style);
  const boxShadow = shadow.createShadowString(shadowToken, lyingShadow[shadowMode] ?? shadowMode);

  return (
    <View style={[{ borderRadius: radius['radius-lg'], boxShadow }, growth, place]}>
      <View
        ref={ref}
        testID={testID}
        accessible={false}
        role="none"
        style={[styles.surface, { borderRadius: radius['radius-lg'] }, surface, growth, look]}
      >
        <View style={[paddingStyle(spacing, theme), { gap: space.between[spacing.gap] }, growth]}>
          {mainSlot ?? children}
          {list}
        </View>
      </View>
    </View>
  );
}

/** A card lies on its page: its shadow is a hint of the one that the same size gives to what floats. */
const lyingShadow: Partial<Record<ShadowSize, ShadowSize>> = {
  smallBottom: 'xSmallBottom',
  mediumBottom: 'xSmallBottom',
  largeBottom: 'smallBottom',
};

const styles = StyleSheet.create({
  surface: { overflow: 'hidden' },
  fill: { flex: 1 },
  pair: { gap: 2 },
});
