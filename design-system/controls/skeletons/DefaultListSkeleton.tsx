import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import { Skeleton, type SkeletonProps } from './Skeleton';

export interface DefaultListSkeletonProps extends SkeletonProps {
  sectionCount?: number;
  itemsPerSection?: number;
  sectionHeaderHeight?: number;
  sectionHeaderWidth?: DimensionValue;
  itemHeight?: number;
  itemGap?: number;
  sectionGap?: number;
  sectionPadding?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

const count = (length: number) => Array.from({ length }, (_, position) => position);

/** Sections of cards that are still loading. Further properties go to every block. */
export function DefaultListSkeleton({
  sectionCount = 1,
  itemsPerSection = 3,
  sectionHeaderHeight = 48,
  sectionHeaderWidth = '100%',
  itemHeight = 164,
  itemGap = 12,
  sectionGap = 16,
  sectionPadding = 24,
  containerStyle,
  ...block
}: DefaultListSkeletonProps) {
  const colors = [useZelkTheme().newTheme.color['element/background/container-highest']];
  return (
    <View style={containerStyle}>
      {count(sectionCount).map((section) => (
        <View
          key={section}
          style={{ padding: sectionPadding, marginBottom: section === sectionCount - 1 ? 0 : sectionGap }}
        >
          <Skeleton
            colors={colors}
            height={sectionHeaderHeight}
            width={sectionHeaderWidth}
            borderRadius={8}
            style={{ marginBottom: 16 }}
            {...block}
          />
          <View style={{ gap: itemGap }}>
            {count(itemsPerSection).map((item) => (
              <Skeleton key={item} colors={colors} height={itemHeight} borderRadius={12} {...block} />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}
