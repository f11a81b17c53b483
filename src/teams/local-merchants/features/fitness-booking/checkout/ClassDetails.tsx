import { normalizeBrandName } from '@core/features/fitness/brands';
import type { FitnessCartEntry, FitnessClassRecord } from '@core/features/fitness/types';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { Caret, ItemRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong, UsualPrice } from '@kit/screen/text';
import { Body, Paragraph } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { formatClassPrice } from '../class-price';
import { formatClassStart, formatClassTimeLabel, getClassTimeZone } from '../class-time';

interface Props {
  fitnessClass: FitnessClassRecord;
  spot: FitnessCartEntry['spot'];
  /** What the class costs after the credit, or "Free", when that is less than its price. */
  reducedPrice?: string;
  /** Absent at studios that need no account. */
  account?: { email?: string; isLoading: boolean; link: () => void };
  onChangeSpot: () => void;
}

/** What is being booked. */
export function ClassDetails({ fitnessClass, spot, reducedPrice, account, onChangeSpot }: Props) {
  const { title = 'Fitness class', instructor, startDateTime, duration, locationName, brand } = fitnessClass;
  const time =
    startDateTime && duration
      ? formatClassTimeLabel(startDateTime, duration, getClassTimeZone(fitnessClass))
      : formatClassStart(fitnessClass);
  const price = formatClassPrice(fitnessClass);
  return (
    <RowGroup>
      <ItemRow
        leading={<Thumbnail variant="image" src={instructor?.imageUrl} />}
        title={title}
        note={
          <>
            <Secondary.Xs>{[instructor?.name, locationName].filter(Boolean).join(' • ')}</Secondary.Xs>
            <Secondary.Xs>{time}</Secondary.Xs>
          </>
        }
      />
      {spot && (
        <ItemRow
          icon="seat-regular"
          title={`Spot ${spot.label ?? spot.id}`}
          trailing={<Caret />}
          accessibilityLabel={`Spot ${spot.label ?? spot.id}, change`}
          onPress={onChangeSpot}
        />
      )}
      {account && (
        <ItemRow
          icon="user-circle-regular"
          title={`${normalizeBrandName(brand)} account`}
          note={account.email && <Paragraph.Md mask>{account.email}</Paragraph.Md>}
          onPress={account.email || account.isLoading ? undefined : account.link}
          trailing={
            !account.email &&
            !account.isLoading && (
              <Row style={styles.add}>
                <Body.Md color="action/foreground/content/primary">Add</Body.Md>
                <Icon token="caret-right-regular" size="content-2xs" color="action/foreground/content/primary" />
              </Row>
            )
          }
        />
      )}
      {(price || reducedPrice) && (
        <ItemRow
          icon="receipt-regular"
          title="Price"
          isOneStop
          trailing={
            <Row style={styles.price}>
              {reducedPrice && price && <UsualPrice size="Sm">{price}</UsualPrice>}
              <Strong.Xs tabular>{reducedPrice ?? price}</Strong.Xs>
            </Row>
          }
        />
      )}
    </RowGroup>
  );
}

const styles = StyleSheet.create({
  add: { alignItems: 'center', gap: 4 },
  price: { alignItems: 'center', gap: 6 },
});
