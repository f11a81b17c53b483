import { pharmacyLog } from '@core/features/pharmacy/events';
import { Button } from '@kit/controls/buttons/Button';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { ThumbnailStack } from '@kit/controls/thumbnails/ThumbnailStack';
import { Row } from '@kit/layout/Row';
import { Secondary } from '@kit/screen/text';
import { Box, type BoxProps } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';
import { ClickEventName, ComponentName } from '../events';
import { EligibleItemsCarousel } from '../parts/EligibleItemsCarousel';
import { usePrescriptionTransfer } from '../use-prescription-transfer';

/** The wallet's health sections, one under the other. */
export const ItemStack = (props: BoxProps) => <Box gap="between-2xl" {...props} />;

export function PrescriptionTransferCard() {
  const { openTransfer, isOpening } = usePrescriptionTransfer();
  function transfer() {
    pharmacyLog(ComponentName.MyPharmacySection).click(ClickEventName.TransferPrescriptionPressed);
    void openTransfer();
  }
  return (
    <Card>
      <Box gap="between-lg">
        <Row style={styles.row}>
          <Thumbnail icon="pill-bottle-regular" size="lg" />
          <View style={useTextColumn()}>
            <Heading.Xs>Move your prescriptions</Heading.Xs>
            <Secondary.Sm>Transfer them to a Walgreens near you in a few minutes.</Secondary.Sm>
          </View>
        </Row>
        <Button
          content="Transfer a prescription"
          color="secondary"
          behavior="fill"
          isLoading={isOpening}
          onPress={transfer}
        />
      </Box>
    </Card>
  );
}

const prints = process.env.EXPO_PUBLIC_PHOTO_PRINTS_URL || '/-/pictures/destination';

export const ComplimentaryPhotoPrintsCard = () => (
  <Card>
    <Row style={styles.row}>
      <ThumbnailStack
        variant="image"
        size="xl"
        direction="left"
        thumbnail1={{ src: `${prints}/mountains/photo-print?w=160&h=160` }}
        thumbnail2={{ src: `${prints}/beach/photo-print?w=160&h=160` }}
      />
      <View style={useTextColumn()}>
        <Heading.Xs>Photo printing coming soon</Heading.Xs>
        <Secondary.Sm>Print your memories and experiences at your local Walgreens.</Secondary.Sm>
      </View>
    </Row>
  </Card>
);

export const EligibleSavingItemsList = () => <EligibleItemsCarousel hideCta />;

const styles = StyleSheet.create({ row: { flexWrap: 'wrap', columnGap: 16, rowGap: 12 } });
