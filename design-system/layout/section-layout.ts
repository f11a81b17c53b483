import type { ViewStyle } from 'react-native';
import type { ZelkTheme } from '../theme/theme-object';

export const SECTION_LAYOUT_TOKENS = {
  ONE_ITEM_EVEN_FLAT: '1-item-even-flat',
  TWO_ITEM_EVEN_FLAT: '2-item-even-flat',
  TWO_ITEM_EVEN_STACK: '2-item-even-stack',
  TWO_ITEM_LEFT_FLAT: '2-item-left-flat',
  TWO_ITEM_LEFT_STACK: '2-item-left-stack',
  TWO_ITEM_LEFT_WRAP: '2-item-left-wrap',
  TWO_ITEM_RIGHT_FLAT: '2-item-right-flat',
  TWO_ITEM_RIGHT_STACK: '2-item-right-stack',
  TWO_ITEM_RIGHT_WRAP: '2-item-right-wrap',
  THREE_ITEM_EVEN_STACK: '3-item-even-stack',
  THREE_ITEM_BOTTOM_WRAP: '3-item-bottom-wrap',
  THREE_ITEM_TOP_WRAP: '3-item-top-wrap',
  FOUR_ITEM_EVEN_FLAT: '4-item-even-flat',
  FOUR_ITEM_EVEN_STACK: '4-item-even-stack',
  FOUR_ITEM_EVEN_WRAP: '4-item-even-wrap',
} as const;

export type SectionLayoutToken = (typeof SECTION_LAYOUT_TOKENS)[keyof typeof SECTION_LAYOUT_TOKENS];
export type SectionVariant =
  'standard' | 'left-pane' | 'right-pane' | 'right-pane-rail' | 'right-pane-floating' | 'rail' | 'none';

const column: ViewStyle = { flexDirection: 'column' };
const wrapping: ViewStyle = { flexDirection: 'row', flexWrap: 'wrap' };

function arrangement(token: string): ViewStyle {
  if (!(Object.values(SECTION_LAYOUT_TOKENS) as string[]).includes(token)) return column;
  if (token === SECTION_LAYOUT_TOKENS.TWO_ITEM_EVEN_FLAT) return { flexDirection: 'row', flexWrap: 'nowrap' };
  const isColumn = token === SECTION_LAYOUT_TOKENS.ONE_ITEM_EVEN_FLAT || token.endsWith('-stack');
  return isColumn ? column : wrapping;
}

function sidePadding({ newTheme }: ZelkTheme, variant: string): ViewStyle {
  const { body, rail } = newTheme.layout;
  const sides = (left: number, right = left): ViewStyle => ({ paddingLeft: left, paddingRight: right });
  switch (variant) {
    case 'standard':
      return sides(body['margin-standard']);
    case 'left-pane':
      return sides(body['margin-standard'], body['margin-standard-paned']);
    case 'right-pane':
      return sides(body['margin-standard-paned'], body['margin-standard']);
    case 'right-pane-rail':
      return sides(newTheme.space.padding['padding-no']);
    case 'right-pane-floating':
      return sides(rail['margin-floating-left'], rail['margin-floating-right']);
    case 'rail':
      return sides(rail['margin-standard']);
    case 'none':
      return sides(body['margin-none']);
    default:
      return {};
  }
}

export function getStyles(token: string, theme: ZelkTheme, variant: string): { section: ViewStyle; layout: ViewStyle } {
  const { space, layout } = theme.newTheme;
  return {
    section: { width: '100%', gap: space.between['between-md'], ...sidePadding(theme, variant) },
    layout: { width: '100%', gap: layout.body.gutter, ...arrangement(token) },
  };
}

/** Shares of the row in columns of twelve. A share grows into the gutter that it leaves free. */
const share = (twelfths: number): ViewStyle => ({ flexBasis: `${(twelfths / 12) * 100 - 6}%`, flexGrow: twelfths });
const wide = share(8);
const narrow = share(4);
const half = share(6);
const full: ViewStyle = { width: '100%' };

const shares: Partial<Record<string, ViewStyle[]>> = {
  '2-item-left-flat': [wide, narrow],
  '2-item-left-wrap': [wide, narrow],
  '2-item-right-flat': [narrow, wide],
  '2-item-right-wrap': [narrow, wide],
  '3-item-bottom-wrap': [half, half, full],
  '3-item-top-wrap': [full, half, half],
  '4-item-even-flat': [share(3), share(3), share(3), share(3)],
  '4-item-even-wrap': [half, half, half, half],
};

export function getItemStyle(token: string, index: number, _theme: ZelkTheme, _variant: string): { item: ViewStyle } {
  if (token === SECTION_LAYOUT_TOKENS.TWO_ITEM_EVEN_FLAT) return { item: { flex: 1 } };
  return { item: shares[token]?.[index] ?? full };
}
