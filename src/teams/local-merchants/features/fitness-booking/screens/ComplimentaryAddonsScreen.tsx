/*
 * Lists the extras on offer for a class, lets the member tick them and carries the ticked ones
 * into the cart on the way to the checkout. The ticks live in picked, which starts from the cart
 * entry, while chosen is worked out from picked and the current offer. Submitting stores chosen,
 * so a tick for an extra that is no longer offered is dropped.
 */
import type { ComplimentaryAddOn } from '@core/features/fitness/booking-types';
import { useFitnessNavigation } from '@core/features/fitness/navigation';
import { selectFitnessCartEntry, updateFitnessCart } from '@core/features/fitness/state';
import { useAppDispatch } from '@core/features/store/hooks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { Button } from '@kit/controls/buttons/Button';
import { Checkbox } from '@kit/controls/selection/Checkbox';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useSelector } from 'react-redux';
import { useGetComplimentaryAddOnsQuery } from '../requests';
import { useCartChoice } from '../use-cart-choice';

/** The free extras of a class, between the seat map and the checkout. */
export default function ComplimentaryAddonsScreen({ route }: ScreenProps<'ComplimentaryAddons'>) {
  const { brand } = route.params;
  const zelkClassId = decodeUriPart(route.params.zelkClassId);
  const dispatch = useAppDispatch();
  const { goToFitnessCheckout } = useFitnessNavigation();
  const query = useGetComplimentaryAddOnsQuery({ zelkClassId });
  const cart = useSelector(selectFitnessCartEntry(zelkClassId));
  // The default covers a class whose cart entry is missing or has no extras yet.
  const [picked = [], setPicked] = useCartChoice(cart?.addOns);
  const isPicked = (id: string) => picked.some((addOn) => addOn.id === id);
  const offered = query.currentData ?? [];
  // Starting from the offer keeps its order and takes the current name and image. With a and b
  // offered and b and z picked, only b is chosen.
  const chosen = offered
    .filter(({ id }) => isPicked(id))
    .map(({ id, name, imageUrl }) => ({ id, name, imageUrl, quantity: 1 }));

  // A new tick holds just the id and the quantity, since chosen adds the name and image. Both
  // branches build a new array, which React needs to notice the change.
  const toggle = (id: string) =>
    setPicked(isPicked(id) ? picked.filter((addOn) => addOn.id !== id) : [...picked, { id, quantity: 1 }]);

  function submit() {
    // Extras that can't be read now stay as they were chosen.
    if (query.currentData) dispatch(updateFitnessCart({ zelkClassId, addOns: chosen }));
    // The checkout opens even if the extras failed to load, so they never block a booking.
    goToFitnessCheckout({ brand, zelkClassId });
  }

  const draw = ({ id, name, description, imageUrl }: ComplimentaryAddOn) => (
    <ItemRow
      key={id}
      leading={<Thumbnail variant="image" src={imageUrl} />}
      title={name}
      note={description}
      trailing={<Checkbox isSelected={isPicked(id)} />}
      onPress={() => toggle(id)}
    />
  );

  // The button waits only for a first load. Once that fails, fetching stops, offered is empty and
  // the label is a plain "Continue"; "Continue without extras" shows only when there was something
  // to pick.
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <Page
        testID="complimentary-add-ons"
        heading="Add something extra"
        description="It’s free with your class."
        footer={
          <Button
            content={chosen.length > 0 || offered.length === 0 ? 'Continue' : 'Continue without extras'}
            size="large"
            behavior="fill"
            isLoading={query.isFetching && !query.currentData}
            onPress={submit}
          />
        }
      >
        <QueryView
          query={query}
          errorTitle="We couldn’t load the extras"
          errorText="You can still continue to book your class."
          empty={<EmptyState icon="gift-regular" title="This class has no extras" text="Continue to book your spot." />}
        >
          {(addOns) => <RowGroup>{addOns.map(draw)}</RowGroup>}
        </QueryView>
      </Page>
    </ThemeProvider>
  );
}
