import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { LAYOUT } from '../../tokens/sizes';
import { Heading } from '../../typography/families';

/** @deprecated Use the `heading` of `Page` from `screen/Page`. */
export function ScreenHeading({ children }: { children?: ReactNode }) {
  return <Heading.Xl style={styles.heading}>{children}</Heading.Xl>;
}

const styles = StyleSheet.create({
  heading: { paddingHorizontal: LAYOUT.body['margin-standard'], paddingTop: 8, paddingBottom: 16 },
});
