/*
 * Chooses how a class is checked out and books it through the app's own form. The default export
 * hands over to SessionCheckout when the flag is on and the spot in the cart isn't a Vellora one;
 * otherwise AppCheckout loads the class and mounts Checkout. There the form's values go through
 * handleSubmit to useBookClass, and a refusal comes back as an error that fills the bottom sheet.
 * The sheet's button then runs the action that belongs to the error's ctaType.
 */
import type { PayWithHandle } from '@app/shared/wallet/PayWith';
import { isMindbodyBrand, normalizeLpId } from '@core/features/fitness/brands';
import { resolveFitnessError, withReason } from '@core/features/fitness/checkout-session';
import { getRegionFromZelkLocationId } from '@core/features/fitness/class-records';
import type { FitnessError } from '@core/features/fitness/errors';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { useGetFitnessClassByIdQuery, useGetNearestFitnessRegionQuery } from '@core/features/fitness/requests';
import { isBarrys, isSoulCycle } from '@core/features/fitness/rules';
import { selectFitnessCartEntry } from '@core/features/fitness/state';
import type { FitnessClassRecord } from '@core/features/fitness/types';
import { useFlag } from '@core/features/flags/flag-client';
import { effectiveLocationCoordinatesSelector } from '@core/features/location/state';
import type { ZelkErrorDetails } from '@core/services/errors/zelk-error';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ReviewTotal } from '@kit/screen/ReviewPage';
import type { SheetHandle } from '@kit/sheets/core/types';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { BottomSheetError } from '../checkout/BottomSheetError';
import { getBookingRequestPayload } from '../checkout/booking-request';
import { FitnessCheckoutForm } from '../checkout/FitnessCheckoutForm';
import { describePayment, type FitnessCheckoutFormValues, getOutOfPocketAmount } from '../checkout/form-values';
import { LostBookingNotice } from '../checkout/LostBookingNotice';
import { SessionCheckout } from '../checkout/SessionCheckout';
import { useBookClass } from '../checkout/use-book-class';
import { useErrorActions } from '../checkout/use-error-actions';
import { getClassPriceCents } from '../class-price';
import { formatClassStart } from '../class-time';
import { useFitnessPartnerAccount } from '../partner-account/use-partner-account';

/** Unlike a checkout session's, a failure without a status is the app's own. */
const toFitnessError = (failure: ZelkErrorDetails) =>
  withReason(resolveFitnessError(failure.code, failure.status ?? 400), failure);

function Checkout({ fitnessClass }: { fitnessClass: FitnessClassRecord }) {
  const { brand, brandName, zelkClassId, title } = fitnessClass;
  const { goToComplimentaryAddons } = useFitnessNavigation();
  const { errorActions, isReadingAccount } = useErrorActions(brand, zelkClassId);
  const account = useFitnessPartnerAccount(brand);
  const cart = useSelector(selectFitnessCartEntry(zelkClassId));
  const { latitude, longitude } = useSelector(effectiveLocationCoordinatesSelector);
  // The region is used for tracking alone, so the booking doesn't wait for it and an unknown one
  // is sent as an empty text.
  const { data: nearest } = useGetNearestFitnessRegionQuery({ brand: normalizeLpId(brand), latitude, longitude });
  const [error, setError] = useState<FitnessError>();
  const errorSheet = useRef<SheetHandle>(null);
  // The form attaches its card sheet to this ref, which lets the error sheet's button open it from
  // out here.
  const cardSheet = useRef<PayWithHandle>(null);

  const { book, bookAgain, isBooking, lostBooking } = useBookClass({
    fitnessClass,
    tracking: {
      velloraSpot: cart?.spot?.velloraSpot === true,
      brandName,
      isMindbodyBrand: isMindbodyBrand(brand),
      userRegionId: nearest?.nearestRegion?.regionId ?? '',
      classRegionId: getRegionFromZelkLocationId(fitnessClass.zelkLocationId),
    },
    // The failure is turned into texts and a ctaType before the sheet opens, so the sheet has
    // something to show. The sheet is always rendered, even without an error, because open needs a
    // mounted ref.
    onRefused(failure) {
      setError(toFitnessError(failure));
      errorSheet.current?.open();
    },
  });

  function handleSubmit(values: FitnessCheckoutFormValues) {
    // If an account step had to be started, nothing is booked by this press and the member has to
    // submit again.
    if (account.startMissingStep()) return;
    // Worked out once, so that the amount sent to book, the out-of-pocket part and the summary all
    // start from the same number of cents.
    const priceCents = getClassPriceCents(fitnessClass);
    void book({
      request: getBookingRequestPayload(zelkClassId, values),
      priceCents,
      priceInPoints: fitnessClass.priceInPoints ?? 0,
      outOfPocketCents: getOutOfPocketAmount(priceCents, values),
      startDateTime: fitnessClass.startDateTime,
      summary: [title, formatClassStart(fitnessClass), describePayment(priceCents, values)].filter(Boolean).join(', '),
    });
  }

  // The entries after the spread win over those of errorActions with the same key. The map is
  // partial, so a ctaType may have no action.
  const actions: Partial<Record<FitnessError['ctaType'], () => void>> = {
    ...errorActions,
    TRY_AGAIN: () => void bookAgain(),
    CHANGE_CARD: () => cardSheet.current?.open(),
  };

  // Without an error, or with one that offers no action, the sheet gets no press handler.
  function getButtonPressHandler() {
    if (!error || error.ctaType === 'NO_CTA') return undefined;
    // The sheet closes before the action runs, since CHANGE_CARD opens another sheet and others
    // may leave the screen. A ctaType without an entry just closes it.
    return () => {
      errorSheet.current?.close();
      actions[error.ctaType]?.();
    };
  }

  // Only SoulCycle and Barry's classes need a spot in the cart before booking. The form also
  // counts as busy while the partner account is being read, not just during a booking.
  return (
    <>
      <FitnessCheckoutForm
        fitnessClass={fitnessClass}
        notice={<LostBookingNotice submission={lostBooking} />}
        account={account.isNeeded ? account : undefined}
        cardSheet={cardSheet}
        isBooking={isBooking || isReadingAccount}
        needsSpot={(isSoulCycle(brand) || isBarrys(brand)) && !cart?.spot}
        onChangeSpot={errorActions.CHANGE_SPOT}
        onEditAddOns={() => goToComplimentaryAddons({ brand, zelkClassId })}
        onSubmit={handleSubmit}
      />
      <BottomSheetError
        ref={errorSheet}
        title={error?.title}
        body={error?.body}
        buttonText={error?.buttonText}
        handleButtonPress={getButtonPressHandler()}
        handleOnClose={() => errorSheet.current?.close()}
      />
    </>
  );
}

export default function FitnessCheckoutScreen(props: ScreenProps<'FitnessCheckout'>) {
  const { brand } = props.route.params;
  const zelkClassId = decodeUriPart(props.route.params.zelkClassId);
  // Undefined when the cart has no entry or no spot, which counts as not free below.
  const isFree = useSelector(selectFitnessCartEntry(zelkClassId))?.spot?.velloraSpot;
  const isServerDriven = useFlag('fitness.checkout-session');
  // With the flag on, a class without a chosen spot goes to the session checkout, while one with
  // velloraSpot set to true stays with the app's form. With the flag off each class stays there.
  if (isServerDriven && !isFree) return <SessionCheckout brand={brand} zelkClassId={zelkClassId} />;
  return <AppCheckout {...props} />;
}

/**
 * A component of its own, so the class is queried only on this path and no hook has to follow the
 * early return above.
 */
function AppCheckout({ route }: ScreenProps<'FitnessCheckout'>) {
  const query = useGetFitnessClassByIdQuery({ zelkClassId: decodeUriPart(route.params.zelkClassId) });
  const fitnessClass = query.currentData;
  // Serves as the loading view and as the content of QueryView, because Checkout takes over as
  // soon as the class is there.
  const loading = (
    <>
      <ReviewTotal label="You pay" />
      <LoadingRowGroup />
    </>
  );
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      {fitnessClass ? (
        <Checkout fitnessClass={fitnessClass} />
      ) : (
        <Page title="Review and book">
          <QueryView query={query} errorTitle="We couldn’t load this class" loading={loading}>
            {() => loading}
          </QueryView>
        </Page>
      )}
    </ThemeProvider>
  );
}
