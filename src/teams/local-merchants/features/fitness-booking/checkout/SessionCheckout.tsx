import { useCreateCheckoutSession } from '@core/features/fitness/checkout-session';
import type { FitnessErrorCTA } from '@core/features/fitness/enums';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { fitnessApi, useLazyGetFitnessClassBookingsV2Query } from '@core/features/fitness/requests';
import { clearFitnessCart } from '@core/features/fitness/state';
import { useAppDispatch } from '@core/features/store/hooks';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useRetryFailed } from '@core/services/network/use-retry-failed';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useErrorActions } from './use-error-actions';

interface Props {
  brand: string;
  zelkClassId: string;
}

/** Books a class in the checkout that the service draws. It lies under that checkout, and leads on when it closes. */
export function SessionCheckout({ brand, zelkClassId }: Props) {
  const dispatch = useAppDispatch();
  const { navigation, navigateTo } = useZelkNavigation();
  const goBack = useNavigationGoBack();
  const { goToBookingConfirmation } = useFitnessNavigation();
  const { createSession, isLoading, error } = useCreateCheckoutSession();
  const [readBookings] = useLazyGetFitnessClassBookingsV2Query();
  const { errorActions, isReadingAccount } = useErrorActions(brand, zelkClassId);
  const isFocused = useIsFocused();
  const isOpen = useRef(false);
  /** Nobody can say whether the class was booked in the checkout. */
  const [isUnknown, setIsUnknown] = useState(false);

  async function open() {
    const session = await createSession(zelkClassId);
    // Whoever has gone on gets it when they come back.
    if (!session || !navigation.isFocused()) return;
    isOpen.current = true;
    navigateTo('CheckoutSession', { sessionId: session.id });
  }

  async function close() {
    setIsUnknown(false);
    dispatch(fitnessApi.util.invalidateTags(['Fitness', 'FitnessBookings']));
    const { data = [], isError } = await readBookings({ includeSoulcycle: true });
    // Whoever has gone on is led on when they come back.
    if (!navigation.isFocused()) return;
    if (isError) return setIsUnknown(true);
    const booking = data.find((candidate) => candidate.zelkClassId === zelkClassId);
    if (!booking) return goBack();
    dispatch(clearFitnessCart({ zelkClassId }));
    goToBookingConfirmation({ brand, zelkClassId, bookingId: booking.id });
  }

  const onFocus = useEffectEvent(() => void (isOpen.current ? close() : open()));
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);

  const readAgain = () => void close();
  useRetryFailed(isUnknown, readAgain);

  if (isUnknown) {
    return (
      <MessagePage
        icon="warning-circle-regular"
        title="We couldn’t check your booking"
        text="Your class may be booked. Check here before you book it again."
      >
        <Button content="Try again" size="large" behavior="fill" onPress={readAgain} />
        <Button content="Close" size="large" behavior="fill" treatment="ghost" onPress={goBack} />
      </MessagePage>
    );
  }
  if (!error) return <ScreenLoading />;
  const openAgain = () => void open();
  // The card is chosen in the checkout that this opens.
  const actions: Partial<Record<FitnessErrorCTA, () => void>> = {
    ...errorActions,
    TRY_AGAIN: openAgain,
    CHANGE_CARD: openAgain,
  };
  return (
    <MessagePage icon="warning-circle-regular" title={error.title} text={error.body}>
      {error.buttonText && (
        <Button
          content={error.buttonText}
          size="large"
          behavior="fill"
          isLoading={isLoading || isReadingAccount}
          onPress={() => actions[error.ctaType]?.()}
        />
      )}
      <Button content="Close" size="large" behavior="fill" treatment="ghost" onPress={goBack} />
    </MessagePage>
  );
}
