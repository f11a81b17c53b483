/*
 * Chooses what a member can do at a merchant: book a table, get directions, call, link a travel
 * partner, or use what a plug-in offers. The wrappers read category and variant from the merchant,
 * and the dispatchers turn them into one token that picks the dining or travel part.
 * CategoryContentWrapper and PlaceActions go by category alone. Parts that find nothing to offer
 * draw null, so they can be placed on a page without a check beforehand.
 */
import { getCaller, getDirectionsOpener } from '@app/shared/merchant/links';
import type { MerchantProps } from '@app/shared/merchant/types';
import { isAuthenticatedSelector } from '@core/features/auth/selectors';
import { useGetDiningVisitsQuery } from '@core/features/dining/requests';
import { useGetMerchantQuery } from '@core/features/merchants/requests';
import { getMerchantCatalogId, getMerchantVariant, parseCategory } from '@core/features/merchants/rules';
import type { MerchantVariant } from '@core/features/merchants/types';
import { isPartnerPharmacy } from '@core/features/pharmacy/rules';
import { openBookingPage } from '@core/features/placements/booking-providers';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useSelector } from 'react-redux';
import { FitnessLocationPDP } from '../fitness/FitnessLocationPDP';
import { PLUG_INS, PlugIn } from '../plug-ins';
import { getThemeContextFromCategory, toCategoryToken } from '../rules';

/**
 * The module has named exports, while the loader here is given an object with a default, so each
 * import renames its part. Both loaders import the same module, which is evaluated once.
 */
const TransferPartnerCategoryAction = lazyPart(async () => ({
  default: (await import('./transfer-partner')).TransferPartnerCategoryAction,
}));
const TransferPartnerCategoryContent = lazyPart(async () => ({
  default: (await import('./transfer-partner')).TransferPartnerCategoryContent,
}));

/**
 * Spread before a button's other props, so a later prop wins: PlaceActions replaces the color this
 * way. The const assertion keeps the values as literal types instead of plain strings.
 */
const mainButton = { color: 'context', size: 'large', behavior: 'fill' } as const;

export function DiningEntityActionWidget({ merchant }: MerchantProps) {
  // Without a catalog id the merchant query is skipped, no booking link turns up, and the button
  // falls back to directions.
  const merchantId = getMerchantCatalogId(merchant);
  const { currentData, isLoading } = useGetMerchantQuery({ merchantId, useCatalogId: true }, { skip: !merchantId });
  // A guest's visits are not requested, so isFetching stays false and the button doesn't wait for
  // them.
  const isAuthenticated = useSelector(isAuthenticatedSelector);
  // The member's open check shows above the button and would push it away.
  const { isFetching } = useGetDiningVisitsQuery(undefined, { skip: !isAuthenticated });
  const isWaiting = useBriefWait(isFetching);
  // currentData is empty while another merchant's answer is on its way, where data would still
  // hold the previous one and could open the wrong restaurant's booking page.
  const { url, name } = currentData?.booking_provider ?? {};
  const bookingLabel = name === 'resy' ? 'Book with Resy' : 'Make a reservation';
  // A booking link wins over directions, whoever the provider is; the name changes just the label.
  // With neither a link nor an address opener, onPress is undefined and the button stays visible
  // with its reason for being off.
  const onPress = url ? () => openBookingPage(url) : getDirectionsOpener(merchant);
  const invitation = (
    <Secondary.Md>{`Ready to dine at ${merchant.entityData.name ?? 'this restaurant'}?`}</Secondary.Md>
  );
  return (
    <Box gap="between-md">
      <PlugIn name="openCheck" merchant={merchant} otherwise={invitation} fallback={invitation} />
      <Button
        {...mainButton}
        content={url ? bookingLabel : 'Get directions'}
        isLoading={isLoading || isWaiting}
        offReason={!onPress && 'We don’t have an address for this place'}
        onPress={onPress}
      />
    </Box>
  );
}

export const DiningEntityBodyActionDetails = ({ merchant }: MerchantProps) => (
  <PlugIn name="bookATable" merchant={merchant} fallback={<Skeleton height={160} borderRadius={16} />} />
);

export const FitnessEntityBodyActionWidget = ({ merchant }: Partial<MerchantProps>) =>
  merchant ? <FitnessLocationPDP merchantData={merchant} /> : null;

interface DispatchProps extends MerchantProps {
  category: string;
  variant?: MerchantVariant;
}

/** The main action of a single restaurant or transfer partner. */
export function ActionWidget({ merchant, category, variant }: DispatchProps) {
  // Two tokens lead to an action. Any other combination of category and variant draws nothing.
  const token = toCategoryToken(category, variant);
  if (token === 'DINING.MERCHANT_ENTITY') return <DiningEntityActionWidget merchant={merchant} />;
  if (token !== 'TRAVEL.MERCHANT_ENTITY') return null;
  return <TransferPartnerCategoryAction merchantCatalogId={merchant.entityData.id} />;
}

export function BodyActionDetails({ merchant, category, variant }: DispatchProps) {
  const token = toCategoryToken(category, variant);
  if (token === 'DINING.MERCHANT_ENTITY') return <DiningEntityBodyActionDetails merchant={merchant} />;
  if (token !== 'TRAVEL.MERCHANT_ENTITY') return null;
  return <TransferPartnerCategoryContent merchantCatalogId={merchant.entityData.id} />;
}

export function ActionWidgetWrapper({ merchant }: MerchantProps) {
  // A category that can't be parsed ends here, so the dispatcher below can rely on having one.
  const category = parseCategory(merchant.entityData.category);
  return category ? (
    <ActionWidget merchant={merchant} category={category} variant={getMerchantVariant(merchant)} />
  ) : null;
}

export function BodyActionDetailsWrapper({ merchant }: MerchantProps) {
  const category = parseCategory(merchant.entityData.category);
  if (!category) return null;
  return <BodyActionDetails merchant={merchant} category={category} variant={getMerchantVariant(merchant)} />;
}

/** By category alone, for groups too. */
export function CategoryContentWrapper({ merchant }: MerchantProps) {
  const category = parseCategory(merchant.entityData.category);
  if (category === 'DINING') return <DiningEntityBodyActionDetails merchant={merchant} />;
  if (category === 'FITNESS') return <FitnessEntityBodyActionWidget merchant={merchant} />;
  // No variant is looked at here. A travel merchant that turns out to be no transfer partner is
  // dropped later, by the content part itself.
  return category === 'TRAVEL' ? <TransferPartnerCategoryContent merchantCatalogId={merchant.entityData.id} /> : null;
}

const PLUGGABLE = ['RIDESHARE', 'SHOPPING', 'TRANSPORTATION', 'PHARMACY'] as const;

/** For the other kinds: what their own feature offers, then directions, or a call where they come to the member. */
export function PlaceActions({ merchant }: MerchantProps) {
  const category = parseCategory(merchant.entityData.category);
  // Searching the list, rather than testing membership, narrows the category to a valid slot name.
  // HOME, for example, leaves slot undefined and gets no plug-in.
  const slot = PLUGGABLE.find((name) => name === category);
  // Pharmacies outside the partner's chain have nothing of their own.
  const isPlain = slot === 'PHARMACY' && !isPartnerPharmacy(merchant.entityData.name);
  // Decides the look of both parts: with a main action the plug-in gets a loading placeholder and
  // the button below is outlined. A plain pharmacy still renders its plug-in, but without a
  // placeholder, and its directions button is solid.
  const hasMainAction = slot !== undefined && PLUG_INS[slot] !== undefined && !isPlain;
  const comesToMember = category === 'HOME' || category === 'RIDESHARE';
  // RIDESHARE is in both groups, so it can show its plug-in followed by "Call to book". Where no
  // opener comes back, the button is left out altogether, unlike the dining button, which is shown
  // as off.
  const onPress = comesToMember ? getCaller(merchant) : getDirectionsOpener(merchant);
  return (
    <Box gap="between-sm">
      {slot && (
        <PlugIn
          name={slot}
          merchant={merchant}
          fallback={hasMainAction && <Skeleton height={52} borderRadius={26} />}
        />
      )}
      {onPress && (
        <Button
          {...mainButton}
          color={getThemeContextFromCategory(category) === 'neutral' ? 'primary' : 'context'}
          treatment={hasMainAction ? 'outline' : 'solid'}
          content={comesToMember ? 'Call to book' : 'Get directions'}
          onPress={onPress}
        />
      )}
    </Box>
  );
}
