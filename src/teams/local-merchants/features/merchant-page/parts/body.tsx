/*
 * Holds the sections of a merchant page's body and the table that finds them by display key. A
 * caller asks getBodyComponent for a key and renders the result with a merchant and an optional
 * label. Sections without data draw null, heading included, so an empty section leaves no title
 * behind. PlxOffers and PersonalizedDescription stay out of the table because they need callbacks
 * and further props from their parent.
 */
import type { MerchantProps } from '@app/shared/merchant/types';
import { PLXDisclaimers } from '@app/shared/offers/PLXDisclaimers';
import { Progressive } from '@app/shared/offers/Progressive';
import { OnMerchantPageContext } from '@app/shared/offers/use-offer-actions';
import {
  PlxPlacementRenderer,
  type PlxPlacementState,
} from '@app/teams/member-rewards/features/placements/PlxPlacementRenderer';
import { getMerchantCatalogId } from '@core/features/merchants/rules';
import { PlxFootnoteScreenProvider } from '@core/features/placements/footnotes';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { ChipAssist } from '@kit/controls/chips/ChipAssist';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRowGroup } from '@kit/screen/loading';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { RADIUS } from '@kit/tokens/sizes';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { PlugIn } from '../plug-ins';
import { ActionWidgetWrapper, BodyActionDetailsWrapper, CategoryContentWrapper, PlaceActions } from './actions';

export interface SectionProps extends MerchantProps {
  /** Replaces the section's own heading. */
  label?: string;
}

export function BodyCoverImage({ merchant }: MerchantProps) {
  // The default covers a missing name, so the spoken label never reads "undefined".
  const { coverImageUrl: uri, name = '' } = merchant.entityData;
  if (!uri) return null;
  return (
    <CoreImage
      source={{ uri }}
      width={354}
      height={104}
      accessibilityLabel={`Cover image for ${name}`}
      style={styles.cover}
    />
  );
}

export function EntityDescription({ merchant, label = 'About' }: SectionProps) {
  // An empty description counts as missing here, so the short one takes its place; a nullish check
  // would keep the empty text and hide the section.
  const text = merchant.entityData.description || merchant.entityData.shortDescription;
  if (!text) return null;
  return (
    <Box gap="between-xs">
      <SectionHeading title={label} />
      <Secondary.Md>{text}</Secondary.Md>
    </Box>
  );
}

/**
 * Shared by the plain list and the two-column grid, which differ just in the styles they pass.
 * Keys are positions because two amenities may have the same text.
 */
function Amenities({
  merchant,
  label = 'Amenities',
  list,
  item,
}: SectionProps & { list: ViewStyle; item?: ViewStyle }) {
  const amenities = merchant.entityData.metadata?.amenities;
  if (!amenities?.length) return null;
  return (
    <Box gap="between-sm">
      <SectionHeading title={label} />
      <View style={list}>
        {amenities.map((amenity, index) => (
          <Box key={index} flexDirection="row" alignItems="center" gap="between-xs" style={item}>
            <Icon token="check-circle-fill" size="content-xs" color={SECONDARY_COLOR} />
            <Secondary.Md style={styles.shrink}>{String(amenity)}</Secondary.Md>
          </Box>
        ))}
      </View>
    </Box>
  );
}

export const EntityFeatureList = (props: SectionProps) => <Amenities {...props} list={styles.list} />;

/** Two columns. */
export const EquinoxAmenities = (props: SectionProps) => <Amenities {...props} list={styles.grid} item={styles.cell} />;

interface PlxOffersProps extends SectionProps {
  screenId?: string;
  /**
   * Can be called several times, once for each report of a placement that has finished loading, so
   * it must tolerate repeats.
   */
  onLoaded: () => void;
}

/**
 * An empty label turns the heading off, while a missing one gives the default title.
 */
export function PlxOffers({ merchant, label = 'Special offers', screenId, onLoaded }: PlxOffersProps) {
  const { data, isLoading } = usePLXScreenPlacements(screenId);
  // Tells by placement key whether offers were found. The number of placements isn't enough for
  // the heading, since a placement can load and turn out to have no offers for this merchant.
  const [withOffers, setWithOffers] = useState<Record<string, boolean>>({});
  if (isLoading) return <Skeleton height={216} borderRadius={16} />;
  const placements = data?.placements;
  if (!placements?.length) return null;

  const merchantId = getMerchantCatalogId(merchant);
  // The updater form matters: several placements may report before the next render, and copying
  // withOffers from this closure would lose all but the last. A placement that goes back to
  // loading counts as empty until it reports again. One that settles with 0 offers still calls
  // onLoaded.
  function onPLXStateChange(key: string, { isLoading, offerCount }: PlxPlacementState) {
    setWithOffers((known) => ({ ...known, [key]: !isLoading && offerCount > 0 }));
    if (!isLoading) onLoaded();
  }

  return (
    <PlxFootnoteScreenProvider categoryToken={merchant.id}>
      <OnMerchantPageContext value={true}>
        <Box gap="between-sm">
          {label !== '' && Object.values(withOffers).includes(true) && <SectionHeading title={label} />}
          <Progressive initialCount={2}>
            {placements.map((item) => (
              <PlxPlacementRenderer
                key={item.id}
                item={item}
                source="plx"
                onPLXStateChange={onPLXStateChange}
                showHeader={false}
                merchantIdFilter={merchantId ? [merchantId] : undefined}
                hideCta
              />
            ))}
          </Progressive>
          <PLXDisclaimers />
        </Box>
      </OnMerchantPageContext>
    </PlxFootnoteScreenProvider>
  );
}

interface PersonalizedDescriptionProps extends SectionProps {
  icon?: string;
  descriptionText?: string;
  prompts: readonly string[];
  onPromptPress: (message: string) => void;
}

/**
 * The label is used just when there is a description to go with it; otherwise the title is "Ask
 * Concierge". Prompts serve as keys, so they must differ from each other. A press hands the
 * prompt's own text to the parent.
 */
export function PersonalizedDescription({
  label,
  icon,
  descriptionText,
  prompts,
  onPromptPress,
}: PersonalizedDescriptionProps) {
  return (
    <Box gap="between-sm" p="padding-3xl" radius="radius-lg" bg="element/background/surface-context">
      <Box flexDirection="row" alignItems="center" gap="between-xs">
        {icon && <Icon token={icon} size="content-xs-h" />}
        <View style={styles.heading}>
          <SectionHeading title={(descriptionText && label) || 'Ask Concierge'} />
        </View>
      </Box>
      {descriptionText && <Secondary.Md>{descriptionText}</Secondary.Md>}
      {prompts.length > 0 && (
        <View style={styles.prompts}>
          {prompts.map((prompt) => (
            <ChipAssist
              key={prompt}
              content={prompt}
              accessibilityHint="Asks the concierge"
              onPress={() => onPromptPress(prompt)}
            />
          ))}
        </View>
      )}
    </Box>
  );
}

/**
 * Keys come from the page's configuration as plain strings. A Map finds nothing for a key such as
 * "constructor", where an object literal would return an inherited member. A widget listed here
 * must work with a merchant and an optional label alone.
 */
const BODY_WIDGETS = new Map<string, ComponentType<SectionProps>>([
  ['bodyCoverImage', BodyCoverImage],
  ['locationInMap', lazyPart(() => import('./LocationSection'))],
  ['entityDescription', EntityDescription],
  ['entityFeatureList', EntityFeatureList],
  ['equinoxAmenities', EquinoxAmenities],
  ['categoryActionInfo', BodyActionDetailsWrapper],
  ['categoryContent', CategoryContentWrapper],
  ['merchantAction', ActionWidgetWrapper],
  ['placeActions', PlaceActions],
  [
    'restaurantBlocks',
    (props) => <PlugIn name="restaurantBlocks" fallback={<LoadingRowGroup count={5} />} {...props} />,
  ],
]);

/**
 * Gives undefined for a key without a widget, so the caller has to check before rendering.
 */
export const getBodyComponent = (displayKey: string) => BODY_WIDGETS.get(displayKey);

/**
 * The 45% cells make two columns: in a row 354 wide each takes 159.3, and two with the gap of 12
 * come to 330.6. A third would not fit and wraps.
 */
const styles = StyleSheet.create({
  heading: { flex: 1 },
  cover: { width: 354, maxWidth: '100%', height: 104, borderRadius: RADIUS['radius-lg'] },
  shrink: { flexShrink: 1 },
  list: { gap: 6 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  cell: { width: '45%' },
  prompts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
});
