import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { Strong } from '@kit/screen/text';
import type { ColorToken } from '@kit/theme/color-tokens';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

export const VENMO_BLUE = '#008CFF';

/** Venmo's mark on its own blue: 32 points in rows, 48 at the head of a sheet. */
export const VenmoThumbnail = ({ isLarge = false }: { isLarge?: boolean }) => (
  <Thumbnail
    icon="logo-venmo-regular"
    iconColor="visual/foreground/content/on-scrim-black"
    style={[styles.thumbnail, isLarge && styles.large]}
  />
);

interface Props {
  statusColor: ColorToken;
  statusIcon?: IconToken;
  statusText: string;
  trailing?: ReactNode;
}

export const StatusRow = ({ statusColor, statusIcon, statusText, trailing }: Props) => (
  <Row style={styles.row}>
    <VenmoThumbnail />
    <View style={styles.texts}>
      <Strong.Xs>Venmo</Strong.Xs>
      <Row style={styles.status}>
        {statusIcon && <Icon token={statusIcon} size="content-2xs" color={statusColor} />}
        <Body.Sm color={statusColor} style={styles.text}>
          {statusText}
        </Body.Sm>
      </Row>
    </View>
    {trailing}
  </Row>
);

const styles = StyleSheet.create({
  thumbnail: { width: 32, height: 32, backgroundColor: VENMO_BLUE },
  large: { width: 48, height: 48 },
  row: { gap: 12 },
  texts: { flex: 1 },
  status: { gap: 4 },
  text: { flexShrink: 1 },
});
