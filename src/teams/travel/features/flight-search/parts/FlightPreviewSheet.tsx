import { SheetCloseToolBar } from '@app/shared/sheets/SheetCloseToolBar';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { formatAmount, getCostNumber } from '@travel/amounts';
import { CabinClass } from '@travel/flights/enums';
import type { GroupedFlightOffer, ShelfPriceEntry } from '@travel/flights/grouped-offers';
import { getFlightDate } from '@travel/flights/slice-texts';
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { FlightNgsIncludedServices, SliceTimeline } from '../../../parts/flight-details';
import { useTransferPartnerByAirline } from '../content';
import { useFlightSearchContext } from '../FlightSearchProvider';
import { getAwardPriceForCabinClass, getLegDetails } from '../rules';
import { getTotalNote } from '../search-params';
import { AwardTransferView } from './awards';

interface FareProps {
  fare: ShelfPriceEntry;
  isSelected: boolean;
  onPress: () => void;
}

function Fare({ fare, isSelected, onPress }: FareProps) {
  const styles = useThemedStyles(themedStyles);
  const { totalAmount, totalCurrency } = fare.priceData;
  const price = formatAmount(totalAmount, totalCurrency);
  const column = useTextColumn();
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={[styles.fare, isSelected && styles.selectedFare]}
    >
      <View style={styles.fareHead}>
        <View style={[column, styles.fareName]}>
          <Radio color="context" isSelected={isSelected} removePadding style={styles.mark} />
          <Strong.Xs style={styles.fill}>{fare.cabinClassMarketingName}</Strong.Xs>
        </View>
        <Strong.Xs tabular>{price}</Strong.Xs>
      </View>
      {isSelected && <FlightNgsIncludedServices includedServices={fare.includedServices} styles={styles.services} />}
    </PressTarget>
  );
}

const byPrice = (a: ShelfPriceEntry, b: ShelfPriceEntry) =>
  getCostNumber(a.priceData.totalAmount) - getCostNumber(b.priceData.totalAmount);

const isInCabin = ({ cabinClass }: ShelfPriceEntry, wanted: CabinClass) =>
  cabinClass === wanted || (wanted === CabinClass.BUSINESS && cabinClass === CabinClass.FIRST);

interface Props {
  offer: GroupedFlightOffer;
  isOutbound: boolean;
  cabinClass: CabinClass;
}

/** A flight in detail, with its fares or what it takes to book it with points. Open while it is mounted. */
export function FlightPreviewSheet({ offer, isOutbound, cabinClass }: Props) {
  const styles = useThemedStyles(themedStyles);
  const { showAwardPrice, setPreviewOffer, selectOffer, selectTab, tripType, search } = useFlightSearchContext();
  const { navigateTo } = useZelkNavigation();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.open(), []);
  const fares = Object.values(getLegDetails(offer, isOutbound).classesAndPricesByNgsShelf).sort(byPrice);
  const [chosenId, setChosenId] = useState(() => fares.find((fare) => isInCabin(fare, cabinClass))?.offerId);
  const chosen = fares.find(({ offerId }) => offerId === chosenId) ?? fares[0];
  // Its segments have the cabin of the chosen fare.
  const slice = chosen && (isOutbound ? chosen.offer.outboundSlice : chosen.offer.returnSlice);

  const airlineCode = slice?.segments[0]?.marketingCarrier?.iataCode ?? '';
  const award = getAwardPriceForCabinClass({ offer, cabinClass, isOutbound });
  const { transferPartners, isLoading } = useTransferPartnerByAirline([airlineCode], { skip: !showAwardPrice });
  const [partner] = transferPartners;
  if (!slice || !chosen) return null;

  const close = () => sheet.current?.close();
  const hasReturnToChoose = tripType === 'round-trip' && isOutbound;
  const price = formatAmount(chosen.priceData.totalAmount, chosen.priceData.totalCurrency);
  const title = `${slice.origin.iataCode} to ${slice.destination.iataCode}`;

  function select() {
    if (!chosen) return;
    setPreviewOffer(null);
    selectOffer(chosen.offer);
  }

  return (
    <ThemeProvider colorOptions={{ context: 'travel' }}>
      <SheetPartial
        ref={sheet}
        accessibilityLabel={title}
        head={<SheetCloseToolBar title={title} onClose={close} />}
        onClosed={() => setPreviewOffer(null)}
        actionRails={
          !showAwardPrice && (
            <Box px="padding-4xl" py="padding-xl">
              <Button
                content={hasReturnToChoose ? 'Choose return flight' : `Continue • ${price}`}
                color="context"
                size="large"
                behavior="fill"
                onPress={select}
              />
            </Box>
          )
        }
      >
        <Box gap="between-xl">
          <Box gap="between-md">
            <Heading.Xs>{getFlightDate({ slice, format: 'dddd, MMMM D' })}</Heading.Xs>
            <SliceTimeline slice={slice} hideCabin={showAwardPrice} />
          </Box>
          {!showAwardPrice && (
            <Box gap="between-md">
              <View>
                <Heading.Xs>Choose a fare</Heading.Xs>
                <Secondary.Sm>{getTotalNote(search, isOutbound)}</Secondary.Sm>
              </View>
              <View role="radiogroup" aria-label="Fares" style={styles.fares}>
                {fares.map((fare) => (
                  <Fare
                    key={fare.offerId}
                    fare={fare}
                    isSelected={fare === chosen}
                    onPress={() => setChosenId(fare.offerId)}
                  />
                ))}
              </View>
            </Box>
          )}
          {showAwardPrice && !isLoading && !(award && partner) && (
            <Box gap="between-md">
              <Secondary.Md>You can’t transfer points for this flight right now.</Secondary.Md>
              <Button
                content="See cash prices"
                color="context"
                size="large"
                behavior="fill"
                onPress={() => {
                  setPreviewOffer(null);
                  selectTab(cabinClass);
                }}
              />
            </Box>
          )}
          {showAwardPrice && award && partner && (
            <AwardTransferView
              transferPartner={partner}
              transferPartnerId={partner.id}
              pointsRequired={award.pointsCost}
              airlineCode={airlineCode}
              onTransfer={(recordId, points) => {
                setPreviewOffer(null);
                navigateTo('TransferPartner', { recordId, points });
              }}
            />
          )}
        </Box>
      </SheetPartial>
    </ThemeProvider>
  );
}

const themedStyles = createThemedStyleSheet({
  fill: { flex: 1 },
  fares: { gap: 8 },
  fare: {
    gap: 12,
    padding: 14,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: 'theme:element/foreground/contour/divider',
  },
  selectedFare: { borderColor: 'theme:action/foreground/contour/outline-context' },
  fareHead: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'flex-end', columnGap: 12 },
  fareName: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  services: { paddingLeft: 4 },
  mark: { alignSelf: 'center' },
});
