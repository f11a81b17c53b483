import { useReturnToRent } from '@app/teams/payments/parts/use-return-to-rent';
import { selectPropertyUnit } from '@core/features/residence/selectors';
import { Button } from '@kit/controls/buttons/Button';
import { MessagePage } from '@kit/screen/MessagePage';
import { ScreenLoading } from '@kit/screen/ScreenLoading';
import type { ComponentType } from 'react';
import { useSelector } from 'react-redux';

/** A link can open a bill pay screen for a member whose current home can't use it. */
export function withOutOfNetworkHome<Props extends object>(Screen: ComponentType<Props>) {
  return function OutOfNetworkOnly(props: Props) {
    const { data: home, loading } = useSelector(selectPropertyUnit);
    const returnToRent = useReturnToRent();
    if (home && !home.inNetwork) return <Screen {...props} />;
    if (!home && loading) return <ScreenLoading />;
    return (
      <MessagePage
        icon="house-simple-regular"
        title={home ? 'You can pay this home directly' : 'Add your home first'}
        text={
          home
            ? 'Your property is in the Zelk network, so there’s nothing to set up. To pay for another home, add it on the Rent tab.'
            : 'Tell us where you live, then choose how you’d like to pay.'
        }
      >
        <Button content="Go to Rent" size="large" behavior="fill" onPress={returnToRent} />
      </MessagePage>
    );
  };
}
