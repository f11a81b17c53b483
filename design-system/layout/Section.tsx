import { Children, cloneElement, isValidElement, type ReactElement, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../theme/ThemeProvider';
import {
  getItemStyle,
  getStyles,
  SECTION_LAYOUT_TOKENS,
  type SectionLayoutToken,
  type SectionVariant,
} from './section-layout';

export interface SectionProps {
  children?: ReactNode;
  token?: SectionLayoutToken | (string & {});
  variant?: SectionVariant | (string & {});
  header?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

type Item = ReactElement<{ style?: StyleProp<ViewStyle> }>;

/** A block of a page whose token says how many items it holds and how they stand. */
export function Section({
  children,
  token = SECTION_LAYOUT_TOKENS.ONE_ITEM_EVEN_FLAT,
  variant = 'standard',
  header,
  style,
  testID,
}: SectionProps) {
  const theme = useZelkTheme();
  const items = Children.toArray(children).filter((child): child is Item => isValidElement(child));
  if (Number.parseInt(token, 10) !== items.length) throw new Error('Token items and rendered items must be the same');

  const styles = getStyles(token, theme, variant);
  return (
    <View style={[styles.section, style]} testID={testID}>
      {header}
      <View style={styles.layout}>
        {items.map((item, index) =>
          cloneElement(item, {
            key: index,
            style: [item.props.style, getItemStyle(token, index, theme, variant).item].filter(Boolean),
          }),
        )}
      </View>
    </View>
  );
}
