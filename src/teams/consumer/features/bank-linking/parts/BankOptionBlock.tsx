import { Badge } from '@kit/controls/badges/Badge';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

interface Props {
  icon: IconToken;
  title: string;
  description: string;
  isInstant?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
  /** What belongs to the option, under its texts. */
  children?: ReactNode;
}

/** One way to prove an account or to add one. */
export const BankOptionBlock = ({ icon, title, description, isInstant, isDisabled, onPress, children }: Props) => (
  <Card layout="dense" shadowMode="xSmallBottom">
    <InteractiveRow
      alignment="top"
      style={styles.row}
      leading={<Thumbnail icon={icon} />}
      middle={
        <Box gap="between-xs">
          <Row style={styles.head}>
            <Strong.Xs style={styles.title}>{title}</Strong.Xs>
            {isInstant && <Badge content="Instant" size="XS" color="success" />}
          </Row>
          <Secondary.Sm>{description}</Secondary.Sm>
          {children}
        </Box>
      }
      trailing={<Icon token="caret-right-regular" size="content-xs-h" />}
      isDisabled={isDisabled}
      onPress={onPress}
    />
  </Card>
);

const styles = StyleSheet.create({
  /** The card keeps the row's distance already. */
  row: { marginVertical: -8 },
  head: { gap: 8, flexWrap: 'wrap' },
  title: { flexShrink: 1 },
});
