import { PressTarget } from '@kit/controls/press/PressTarget';
import { Divider } from '@kit/layout/Divider';
import { Box, type BoxProps } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

export const Container = (props: BoxProps) => <Box gap="between-lg" {...props} />;

export const ChildAgesContainer = Container;

export const AgeSelectorContainer = (props: BoxProps) => (
  <Box
    w="100%"
    minH={52}
    px="padding-3xl"
    flexDirection="row"
    flexWrap="wrap"
    alignItems="center"
    justifyContent="space-between"
    radius="radius-xs"
    borderWidth="stroke-sm"
    borderColor="element/foreground/contour/outline-alternate"
    style={styles.age}
    {...props}
  />
);

export const AgeSelectorTextContainer = (props: BoxProps) => <Box gap="between-3xs" {...props} />;

export const GuestSelectorContainer = (props: BoxProps) => <Box mx="margin-standard" my="between-lg" {...props} />;

export const RoomDatesAndGuestContainer = (props: BoxProps) => (
  <Box
    flexDirection={useIsWidestText() ? 'column' : 'row'}
    radius="radius-xs"
    bg="element/background/container-low"
    {...props}
  />
);

interface DataItemProps {
  last?: boolean;
  onPress?: () => void;
  children: ReactNode;
}

/** One cell of the bar; every cell but the `last` has a divider on its right. */
export function DataItem({ last, onPress, children }: DataItemProps) {
  const hasColumns = !useIsWidestText();
  return (
    <>
      <PressTarget onPress={onPress} style={styles.cell}>
        {children}
      </PressTarget>
      {!last && hasColumns && <Divider orientation="vertical" style={styles.divider} />}
    </>
  );
}

export const DataItemLabel = ({ children }: { children: ReactNode }) => (
  <Body.Xs color="element/foreground/content/on-surface-alternate">{children}</Body.Xs>
);

export const DataItemValue = ({ children }: { children: ReactNode }) => (
  <Body.Md numberOfLines={2} ellipsizeMode="clip">
    {children}
  </Body.Md>
);

const styles = StyleSheet.create({
  age: { alignContent: 'center' },
  cell: { flex: 1, gap: 2, padding: 12 },
  divider: { height: 'auto' },
});
