import { useHomePlace } from '@app/teams/local-merchants/features/car-service/accessors';
import { failedToSelectPlace, useToast } from '@app/teams/local-merchants/features/car-service/context/toast';
import { PlaceSearch } from '@app/teams/local-merchants/features/car-service/parts/PlaceSearch';
import {
  PlaceSearchEmpty,
  PlaceSearchResult,
} from '@app/teams/local-merchants/features/car-service/parts/place-results';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio, type RadioProps } from '@kit/controls/selection/Radio';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { sheetToolbar } from '../chrome/sheet-toolbar';
import { CoreSheetContextBridge, useCoreSheetContextBridge, useNeighborhoodCarService } from '../context';
import { ClickEventName, ComponentName, rideEvents } from '../events';
import type { PlaceValue } from '../form-state';

const selectorEvents = rideEvents(ComponentName.PlaceSelector);
const searchEvents = rideEvents(ComponentName.PlaceSearchSheet);

interface LabelProps {
  icon?: IconToken;
  label: string;
  onPress?: () => void;
}

export const PlaceSearchLabel = ({ icon = 'magnifying-glass-regular', label, onPress }: LabelProps) => (
  <PressTarget role="button" onPress={onPress}>
    <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-md" style={styles.row}>
      <Icon token={icon} size="content-md" color="action/foreground/content/secondary" />
      <Heading.Xxs
        isHeading={false}
        weight="standard"
        color="action/foreground/content/secondary"
        style={{ flexShrink: 1 }}
      >
        {label}
      </Heading.Xxs>
    </Box>
  </PressTarget>
);

interface SelectedProps {
  title: string;
  subtitle: string;
  onPress?: () => void;
}

export const PlaceSelected = ({ title, subtitle, onPress }: SelectedProps) => (
  <PressTarget role="button" onPress={onPress}>
    <Box flexDirection="row" alignItems="center" gap="between-md" py="padding-md" style={styles.row}>
      <Icon token="map-pin-fill" size="content-md" color="action/foreground/content/context" />
      <View style={{ flex: 1 }}>
        <Strong.Xxs mask>{title}</Strong.Xxs>
        <Secondary.Sm mask numberOfLines={1}>
          {subtitle}
        </Secondary.Sm>
      </View>
      <Icon token="pencil-simple-regular" size="content-xs" color="action/foreground/content/secondary" />
    </Box>
  </PressTarget>
);

interface PlaceSelectorProps {
  selectedPlace?: PlaceValue;
  onPress?: () => void;
}

export function PlaceSelector({ selectedPlace, onPress }: PlaceSelectorProps) {
  const press = (event: string) => () => {
    selectorEvents.click(event);
    onPress?.();
  };
  if (!selectedPlace) {
    return <PlaceSearchLabel label="Search destination" onPress={press(ClickEventName.PlaceSearchLabelPressed)} />;
  }
  const { mainText, secondaryText } = selectedPlace;
  const change = press(ClickEventName.PlaceSelectedPressed);
  return <PlaceSelected title={mainText} subtitle={secondaryText} onPress={change} />;
}

const StyledRadioButton = (radio: RadioProps) => <Radio {...radio} size="small" color="context" />;

interface FavoriteProps {
  place: PlaceValue;
  isSelected: boolean;
  onPress: () => void;
}

/** A place that the member goes to often, one press away. */
const FavoriteSelector = ({ place, isSelected, onPress }: FavoriteProps) => (
  <PressTarget role="radio" aria-checked={isSelected} onPress={onPress}>
    <Box
      flexDirection="row"
      alignItems="center"
      gap="between-md"
      p="padding-xl"
      radius="radius-md"
      borderWidth="stroke-xs"
      borderColor={
        isSelected ? 'action/foreground/contour/outline-context' : 'element/foreground/contour/outline-alternate'
      }
    >
      <Icon token="house-simple-fill" size="content-sm" color="action/foreground/content/context" />
      <View style={{ flex: 1 }}>
        <Strong.Xxs>{place.mainText}</Strong.Xxs>
        <Secondary.Sm mask numberOfLines={1}>
          {place.secondaryText}
        </Secondary.Sm>
      </View>
      <StyledRadioButton isSelected={isSelected} />
    </Box>
  </PressTarget>
);

interface Props {
  destination?: PlaceValue;
  onChange: (place: PlaceValue) => void;
}

/** Where the diner wants to go. */
export function DestinationForm({ destination, onChange }: Props) {
  const { isAuthenticated } = useNeighborhoodCarService();
  const { home: knownHome } = useHomePlace();
  const home = isAuthenticated ? knownHome : undefined;
  const { showToast } = useToast();
  const bridge = useCoreSheetContextBridge();
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.close();

  function choose(place: PlaceValue) {
    searchEvents.click(ClickEventName.PlaceSearchResultPressed);
    onChange(place);
    close();
  }

  const isHome = home !== undefined && home.address === destination?.address;
  return (
    <Box gap="between-sm">
      <PlaceSelector selectedPlace={isHome ? undefined : destination} onPress={() => sheet.current?.open()} />
      {home && <FavoriteSelector place={home} isSelected={isHome} onPress={() => onChange(home)} />}
      <SheetPartial
        ref={sheet}
        snapPoints={['92%']}
        toolbar={sheetToolbar('Destination', close)}
        testID="place-search-sheet"
      >
        <CoreSheetContextBridge value={bridge}>
          <PlaceSearch
            label="Destination"
            placeholder="Search destination"
            onPlace={(place) => (place ? choose(place) : showToast(failedToSelectPlace))}
            idleContent={
              <>
                {home && (
                  <PlaceSearchResult
                    kind="home"
                    title={home.mainText}
                    subtitle={home.secondaryText}
                    onPress={() => choose(home)}
                  />
                )}
                <PlaceSearchEmpty title="Where to?" subtitle="Add your destination and we’ll get you on your way." />
              </>
            }
          />
        </CoreSheetContextBridge>
      </SheetPartial>
    </Box>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 56 } });
