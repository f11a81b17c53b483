import { useAddressWith3rdParty } from '@app/shared/merchant/links';
import { getFullAddress } from '@core/features/merchants/address';
import type { MerchantEntity } from '@core/features/merchants/types';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';

interface ButtonProps {
  label: string;
  onPress: () => void;
  isFirst?: boolean;
  isLast?: boolean;
  topBorder?: boolean;
  bottomBorder?: boolean;
}

/** One button of a stack without gaps. */
export function DirectionsButton({ label, onPress, isFirst, isLast, topBorder, bottomBorder }: ButtonProps) {
  const { newTheme } = useZelkTheme();
  const [top, bottom] = [isFirst ? CORNER : 0, isLast ? CORNER : 0];
  return (
    <Button
      content={label}
      color="secondary"
      size="large"
      behavior="fill"
      onPress={onPress}
      style={{
        borderRadius: 0,
        borderTopLeftRadius: top,
        borderTopRightRadius: top,
        borderBottomLeftRadius: bottom,
        borderBottomRightRadius: bottom,
        borderTopWidth: topBorder ? 1 : 0,
        borderBottomWidth: bottomBorder ? 1 : 0,
        borderColor: newTheme.color['element/foreground/contour/outline-alternate'],
      }}
    />
  );
}

interface Props {
  merchant: MerchantEntity;
  show: boolean;
  close: () => void;
}

/** The ways to take a restaurant's address along. */
export function DirectionsSheet({ merchant, show, close }: Props) {
  const address = getFullAddress(merchant);
  const { openGoogleMaps, openAppleMaps, copyAddress } = useAddressWith3rdParty({ address, placeType: 'restaurant' });
  const closeAnd = (act: () => unknown) => () => {
    close();
    act();
  };
  return (
    <SheetDialog show={show} close={close} accessibilityLabel="Directions">
      <Box pt="padding-4xl" gap="between-sm">
        <Heading.Md>Directions</Heading.Md>
        <Secondary.Md>{address}</Secondary.Md>
      </Box>
      <View style={styles.stack}>
        <DirectionsButton isFirst label="Open in Google Maps" onPress={closeAnd(openGoogleMaps)} />
        <DirectionsButton topBorder bottomBorder label="Open in Apple Maps" onPress={closeAnd(openAppleMaps)} />
        <DirectionsButton isLast label="Copy address" onPress={closeAnd(copyAddress)} />
      </View>
    </SheetDialog>
  );
}

const CORNER = 4;

const styles = StyleSheet.create({ stack: { marginVertical: 24 } });
