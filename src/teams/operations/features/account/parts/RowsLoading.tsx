import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Divider } from '@kit/layout/Divider';
import { Card } from '@kit/surfaces/cards/Card';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

/** The shape of rows that are still to come. */
export function RowsLoading({ rows = 2 }: { rows?: number }) {
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <View role="progressbar" aria-label="Loading" style={styles.rows}>
        {Array.from({ length: rows }, (_, place) => (
          <Fragment key={place}>
            {place > 0 && <Divider />}
            <View style={styles.row}>
              <Skeleton width={40} height={40} borderRadius={10} />
              <View style={styles.texts}>
                <Skeleton width="55%" height={14} />
                <Skeleton width="35%" height={12} />
              </View>
            </View>
          </Fragment>
        ))}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  rows: { marginVertical: -12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64 },
  texts: { flex: 1, gap: 8 },
});
