import { getBlacklaneVehicleDetails } from '@core/features/rides/ride-types';
import { asDollars } from '@core/services/format/money';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { moveFocusByArrows } from '@kit/controls/press/arrow-keys';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { ErrorText } from '@kit/screen/ErrorText';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { useTextColumn } from '@kit/typography/use-text-column';
import type { BlacklaneVehicleOption } from '@travel/blacklane/types';
import { blacklaneStrings } from '@travel/texts/ground-transport';
import { View } from 'react-native';
import { useBlacklaneSearchSheetContent } from '../content';

export const VEHICLE_THUMBNAIL_SIZE = 64;

interface CapacityItemProps {
  icon: IconToken;
  count: number;
  /** What a screen reader says of the number. */
  label: string;
}

/** How many passengers or bags fit in. */
export const CapacityItem = ({ icon, count, label }: CapacityItemProps) => (
  <Box flexDirection="row" alignItems="center" gap="between-3xs">
    <Icon token={icon} size="content-2xs" color={SECONDARY_COLOR} />
    <Secondary.Xs tabular accessibilityLabel={label}>
      {count}
    </Secondary.Xs>
  </Box>
);

export const Capacity = ({ passengers, luggage }: Pick<BlacklaneVehicleOption, 'passengers' | 'luggage'>) => (
  <Box flexDirection="row" gap="between-sm">
    <CapacityItem icon="user-regular" count={passengers} label={`Up to ${passengers} people`} />
    <CapacityItem icon="suitcase-rolling-regular" count={luggage} label={`Up to ${luggage} bags`} />
  </Box>
);

interface TileProps {
  option: BlacklaneVehicleOption;
  isSelected: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

function VehicleTile({ option, isSelected, isDisabled, onPress }: TileProps) {
  const styles = useThemedStyles(themedStyles);
  const column = useTextColumn();
  const { title, subtitle, imageSrc } = getBlacklaneVehicleDetails(option.id);
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      isDisabled={isDisabled}
      onPress={onPress}
      style={[styles.tile, isSelected && styles.selected]}
      pressedStyle={styles.pressed}
    >
      <CoreImage source={{ uri: imageSrc }} alt="" style={styles.image} />
      <View style={column}>
        <Strong.Xxs>{title}</Strong.Xxs>
        <Secondary.Xs>{subtitle}</Secondary.Xs>
        <Capacity {...option} />
      </View>
      <Strong.Xxs tabular style={styles.price}>
        {toCurrencyString(asDollars(option.priceCents / 100), { currency: option.currency })}
      </Strong.Xxs>
    </PressTarget>
  );
}

interface Props {
  options: readonly BlacklaneVehicleOption[];
  selectedId: string | null;
  isDisabled?: boolean;
  onSelect: (id: string) => void;
}

export function VehicleClassSelector({ options, selectedId, isDisabled, onSelect }: Props) {
  const { vehicleDisclaimer } = useBlacklaneSearchSheetContent();
  const chosenId = selectedId ?? options[0]?.id;
  return (
    <Box gap="between-sm">
      <SectionHeading title="Choose your car" />
      {!options.some(({ id }) => id === chosenId) && <ErrorText>{blacklaneStrings.VEHICLE_GONE}</ErrorText>}
      <View role="radiogroup" aria-label="Choose your car" style={{ gap: 8 }} {...moveFocusByArrows()}>
        {options.map((option) => (
          <VehicleTile
            key={option.id}
            option={option}
            isSelected={option.id === chosenId}
            isDisabled={isDisabled}
            onPress={() => onSelect(option.id)}
          />
        ))}
      </View>
      <Secondary.Xs>{vehicleDisclaimer}</Secondary.Xs>
    </Box>
  );
}

const themedStyles = createThemedStyleSheet({
  tile: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    backgroundColor: 'theme:element/background/surface',
  },
  selected: { borderWidth: 1.5, padding: 11.5, borderColor: 'theme:element/foreground/content/on-surface' },
  pressed: { opacity: 0.7 },
  image: { width: VEHICLE_THUMBNAIL_SIZE, height: VEHICLE_THUMBNAIL_SIZE, borderRadius: 8 },
  price: { marginLeft: 'auto' },
});
