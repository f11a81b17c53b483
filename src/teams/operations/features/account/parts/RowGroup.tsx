import { Divider } from '@kit/layout/Divider';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { Children, Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  title?: string;
  /** Stands beside the title. */
  action?: ReactNode;
  children: ReactNode;
  testID?: string;
}

/** Rows that belong together, on one card. */
export function RowGroup({ title, action, children, testID }: Props) {
  return (
    <Box gap="between-sm" testID={testID}>
      {title && (
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" justifyContent="space-between" gap="between-md">
          <Heading.Xs style={styles.title}>{title}</Heading.Xs>
          {action}
        </Box>
      )}
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.rows}>
          {Children.toArray(children).map((row, place) => (
            <Fragment key={place}>
              {place > 0 && <Divider />}
              {row}
            </Fragment>
          ))}
        </View>
      </Card>
    </Box>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1 },
  /** Rows bring their own height. */
  rows: { marginVertical: -12 },
});
