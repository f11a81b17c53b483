import { Badge } from '@kit/controls/badges/Badge';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Label, Paragraph } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { formatPlate } from '../rules';
import type { LicensePlate } from '../types';

export const LicensePlateItem = (plate: LicensePlate) => (
  <View style={styles.plate}>
    <View style={styles.car}>
      <Icon token="car-front-fill" size="content-2xs-h" color="element/foreground/content/on-surface" />
      <Label.Sm mask>{formatPlate(plate)}</Label.Sm>
    </View>
    <Badge content="Linked" color="primary" treatment="fill" size="small" />
  </View>
);

interface FieldProps {
  title?: string;
  subtitle: string;
}

/** A value under its name. */
export const ParkingProfileListItem = ({ title, subtitle }: FieldProps) => (
  <View style={styles.field}>
    {title ? <Paragraph.Sm color={SECONDARY_COLOR}>{title}</Paragraph.Sm> : null}
    <Label.Sm mask>{subtitle}</Label.Sm>
  </View>
);

/** Looks like a field of a form, but only shows its value. */
export const ParkingProfileInputItem = ({ title, subtitle }: Required<FieldProps>) => (
  <Box
    flex={1}
    p="padding-xl"
    radius="radius-sm"
    borderWidth="stroke-xs"
    borderColor="element/foreground/contour/outline-alternate"
    style={{ minWidth: useWordsWidth() }}
  >
    <ParkingProfileListItem title={title} subtitle={subtitle} />
  </Box>
);

const styles = StyleSheet.create({
  plate: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 36,
  },
  car: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  field: { width: '100%' },
});
