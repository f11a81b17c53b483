import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';

const BORDER = { borderWidth: 'stroke-sm', borderColor: 'element/foreground/contour/outline-container' } as const;

export function CardSurface(props: BoxProps) {
  return <Box {...BORDER} gap="between-md" radius="radius-lg" bg="element/background/container-lowest" {...props} />;
}

export function IconTile({ icon, imageUrl, size = 40 }: { icon: string; imageUrl?: string; size?: number }) {
  return (
    <Box
      {...BORDER}
      w={size}
      h={size}
      radius="radius-sm"
      overflow="hidden"
      alignItems="center"
      justifyContent="center"
      bg="element/background/container-low"
    >
      <Icon token={icon} size="content-sm" />
      {imageUrl ? (
        <CoreImage
          source={{ uri: imageUrl }}
          accessibilityLabel=""
          resizeMode="cover"
          useDynamicSizing={false}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </Box>
  );
}

export function ConciergeCard({ title, subtitle, icon }: { title: string; subtitle: string; icon: string }) {
  return (
    <CardSurface role="status" p="padding-3xl">
      <IconTile icon={icon} />
      <Box gap="between-2xs">
        <Strong.Xs>{title}</Strong.Xs>
        <Secondary.Sm>{subtitle}</Secondary.Sm>
      </Box>
    </CardSurface>
  );
}
