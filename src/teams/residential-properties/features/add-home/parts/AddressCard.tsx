import { SECONDARY_COLOR } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Label, Paragraph } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface TextProps {
  children: string;
}

export const StreetAddressLabel = ({ children }: TextProps) => (
  <Paragraph.Sm color={SECONDARY_COLOR} style={styles.addressLabel}>
    {children}
  </Paragraph.Sm>
);

export const StreetAddress = ({ children }: TextProps) => <Paragraph.Md mask>{children}</Paragraph.Md>;

export const UnitLabel = ({ children }: TextProps) => (
  <Paragraph.Sm color={SECONDARY_COLOR} style={styles.unitLabel}>
    {children}
  </Paragraph.Sm>
);

export const PropertyManagerName = ({ children }: TextProps) => <Label.Md style={styles.manager}>{children}</Label.Md>;

interface Props {
  street: string;
  cityLine: string;
  unitName?: string;
  managerName?: string;
}

export const AddressCard = ({ street, cityLine, unitName, managerName }: Props) => (
  <Card>
    <View>
      {managerName && <PropertyManagerName>{`Managed by ${managerName}`}</PropertyManagerName>}
      <StreetAddressLabel>Address</StreetAddressLabel>
      <StreetAddress>{street}</StreetAddress>
      <StreetAddress>{cityLine}</StreetAddress>
      {unitName && (
        <>
          <UnitLabel>Unit</UnitLabel>
          <StreetAddress>{unitName}</StreetAddress>
        </>
      )}
    </View>
  </Card>
);

const styles = StyleSheet.create({
  addressLabel: { marginBottom: 4 },
  unitLabel: { marginTop: 12, marginBottom: 4 },
  manager: { marginBottom: 8 },
});
