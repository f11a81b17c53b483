import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Shadow } from '@kit/shadows/Shadow';
import { Box } from '@kit/styles/Box';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

interface Props {
  icon?: IconToken;
  customIcon?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The small tile that says what a payment earns. */
export function RewardsIcon({ icon = 'zelk-points-fill', customIcon, style }: Props) {
  return (
    <Shadow token="soft" mode="xSmallBottom" borderRadius="radius-md">
      <Box bg="element/background/container" radius="radius-md" style={[styles.tile, style]}>
        {customIcon ?? <Icon token={icon} size="content-lg" color="element/foreground/content/on-surface" />}
      </Box>
    </Shadow>
  );
}

const styles = StyleSheet.create({ tile: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' } });
