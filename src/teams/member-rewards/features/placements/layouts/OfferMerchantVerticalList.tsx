import { withKeys } from '@app/shared/offers/ScrollRow';
import type { PlxLayoutProps } from '@app/shared/offers/types';
import { useEnrichedOffersWithAiSummary } from '@core/features/categories/merchant-summaries';
import type { PlxOffer } from '@core/features/placements/types';
import { Box } from '@kit/styles/Box';
import { Fragment, memo, useState } from 'react';
import { CardLayoutOfferItem, OfferListDivider } from './offer-rows';

const FIRST_PAGE = 10;
const NEXT_PAGE = 8;
/** The next page is drawn once one of the last few rows has been seen. */
const LEAD_ROWS = 5;

/** Offers one below the other, a page at a time. */
const OfferMerchantVerticalList = memo(function OfferMerchantVerticalList(props: PlxLayoutProps) {
  const { hasDividers, renderHeader, renderBlock } = props;
  const offers = useEnrichedOffersWithAiSummary(props.offers);
  const [count, setCount] = useState(FIRST_PAGE);

  function onVisibilityChange(isVisible: boolean, index: number, _offer: PlxOffer) {
    if (isVisible) setCount((shown) => (index >= shown - LEAD_ROWS ? shown + NEXT_PAGE : shown));
  }

  return (
    <>
      {renderHeader()}
      <Box gap={hasDividers ? undefined : 'between-md'}>
        {withKeys(offers.slice(0, count)).map(({ offer, index, key }) => (
          <Fragment key={key}>
            {hasDividers && index > 0 && <OfferListDivider horizontalInset={0} />}
            <CardLayoutOfferItem
              offer={offer}
              index={index}
              animateEntrance={index >= FIRST_PAGE}
              onVisibilityChange={onVisibilityChange}
              renderBlock={renderBlock}
            />
          </Fragment>
        ))}
      </Box>
    </>
  );
});

export default OfferMerchantVerticalList;
