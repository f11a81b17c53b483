/*
 * Lays out one row: a divider, then the title with its children below it and an optional element
 * at the right.
 */
import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  title: string;
  children?: ReactNode;
  rightElement?: ReactNode;
}

/** A named value under a line. */
export const RowItem = ({ title, children, rightElement }: Props) => (
  <View>
    <Divider />
    <Row justifyContent="space-between" style={styles.row}>
      <View style={styles.texts}>
        <Body.Sm color="element/foreground/content/on-surface-alternate">{title}</Body.Sm>
        {children}
      </View>
      {rightElement}
    </Row>
  </View>
);

/**
 * The texts take the width that the right element leaves. 64 is only a minimum, so longer content
 * makes the row taller.
 */
const styles = StyleSheet.create({ row: { gap: 12, minHeight: 64, paddingVertical: 12 }, texts: { flex: 1, gap: 2 } });
