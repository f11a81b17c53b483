/** What a caller may give a layout; these tests say which layouts can draw it. */
interface LayoutProps {
  offers?: unknown;
  listOfferConfig?: unknown;
  displayType?: string;
  displayTypeVariant?: string;
  blockType?: string;
  blockTypeVariant?: string;
}

export const isOfferMerchantSummaryProps = ({ offers }: LayoutProps) => Array.isArray(offers);

export const isOfferMerchantCarouselProps = ({ offers, listOfferConfig }: LayoutProps) =>
  !Array.isArray(offers) && !listOfferConfig;

export {
  isOfferMerchantCarouselProps as isOfferMerchantFeaturedFanProps,
  isOfferMerchantCarouselProps as isOfferMerchantHorizontalScrollProps,
};

export const isOfferMerchantControlsBelowCarouselProps = (props: LayoutProps) =>
  Array.isArray(props.offers) &&
  Boolean(props.displayType && props.displayTypeVariant && props.blockType && props.blockTypeVariant);

export const isOfferMerchantItemListCardCarouselProps = (_props: LayoutProps) => true;

export const isOfferMerchantVerticalListProps = ({ offers }: LayoutProps) => offers == null || Array.isArray(offers);
