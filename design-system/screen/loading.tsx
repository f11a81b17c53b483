import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Skeleton } from '../controls/skeletons/Skeleton';
import { Box, type BoxProps } from '../styles/Box';
import { RowGroup, Rows } from './rows';

/** Wraps `Skeleton` shapes, which a screen reader skips, and announces them as loading. */
export function LoadingState({ label = 'Loading', children }: { label?: string; children: ReactNode }) {
  return (
    <Box accessible role="progressbar" aria-label={label} gap="between-xl">
      {children}
    </Box>
  );
}

/** The shape of rows that are loading. */
export function LoadingRows({ count = 3, pictureSize = 40 }: { count?: number; pictureSize?: number }) {
  return (
    <LoadingState>
      <Rows>
        {Array.from({ length: count }, (_, index) => (
          <View key={index} style={[styles.row, { minHeight: pictureSize + 24 }]}>
            <Skeleton width={pictureSize} height={pictureSize} borderRadius={10} />
            <Box flex={1} gap="between-sm">
              <Skeleton width="55%" height={14} />
              <Skeleton width="35%" height={12} />
            </Box>
          </View>
        ))}
      </Rows>
    </LoadingState>
  );
}

/** The shape of a `RowGroup` that is loading. */
export const LoadingRowGroup = ({ count = 2 }: { count?: number }) => (
  <RowGroup>
    <LoadingRows count={count} />
  </RowGroup>
);

interface HeldBackProps extends BoxProps {
  isWaiting: boolean;
  /** Shows in its place. */
  placeholder?: ReactNode;
}

/** Stays mounted while it is out of sight, and loads what it needs: it would come even later otherwise. */
export const HeldBack = ({ isWaiting, placeholder, ...content }: HeldBackProps) => (
  <>
    {isWaiting && placeholder}
    <Box {...content} style={isWaiting && styles.hidden} />
  </>
);

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
