import { Divider } from '@kit/layout/Divider';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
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
      <View accessible style={styles.texts}>
        <Secondary.Sm>{title}</Secondary.Sm>
        {children}
      </View>
      {rightElement}
    </Row>
  </View>
);

const styles = StyleSheet.create({ row: { gap: 12, minHeight: 64, paddingVertical: 12 }, texts: { flex: 1, gap: 2 } });
