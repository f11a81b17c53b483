import { getCategoryLabel } from '@core/features/fitness/texts';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { ScreenTitleContext } from '@kit/typography/screen-title';
import { StyleSheet, View } from 'react-native';
import { formatClassStart } from '../class-time';

interface Props {
  fitnessClass: FitnessClassRecord;
  onLocationPress?: () => void;
}

const Fact = ({ icon, text, isLink }: { icon: IconToken; text: string; isLink?: boolean }) => (
  <Row alignItems="center" style={styles.fact}>
    <Icon token={icon} size="content-xs" color={SECONDARY_COLOR} />
    <Secondary.Sm underline={isLink} style={styles.shrink}>
      {text}
    </Secondary.Sm>
  </Row>
);

export function FitnessClassHeading({ fitnessClass, onLocationPress }: Props) {
  const { title, duration, locationName, categoryId } = fitnessClass;
  const start = formatClassStart(fitnessClass);
  return (
    <Box gap="between-sm">
      <ScreenTitleContext value={true}>
        <Heading.Xl>{title || 'Fitness class'}</Heading.Xl>
      </ScreenTitleContext>
      <View style={styles.facts}>
        {start && <Fact icon="calendar-regular" text={start} />}
        {duration ? <Fact icon="clock-regular" text={`${duration} min`} /> : null}
        {categoryId && <Fact icon="barbell-regular" text={getCategoryLabel(categoryId)} />}
        {locationName && (
          <PressTarget role="link" onPress={onLocationPress} reach={8}>
            <Fact icon="map-pin-regular" text={locationName} isLink={onLocationPress !== undefined} />
          </PressTarget>
        )}
      </View>
    </Box>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 8 },
  fact: { gap: 5, maxWidth: '100%' },
  shrink: { flexShrink: 1 },
});
