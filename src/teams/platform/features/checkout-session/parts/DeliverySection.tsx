/*
 * Shows the delivery address as a row that opens the address sheet. A saved address goes through
 * `attempt`, which previews it in the row while the request runs and takes it back on a refusal.
 * The result travels back to the sheet, which decides whether to close.
 */
import { formatDeliveryAddress } from '@core/features/checkout/address';
import { CHECKOUT_COPY_SECTION, DEFAULT_ADDRESS_COPY, DEFAULT_SHIPPING_COPY } from '@core/features/checkout/copy';
import { checkoutApi } from '@core/features/checkout/requests';
import { resolveBondTo, resolveComponentDisabledState } from '@core/features/checkout/rules';
import { useCheckoutCopyFor } from '@core/features/checkout/session-context';
import type { DeliveryAddress, UiComponent } from '@core/features/checkout/types';
import { LinkRow } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { useRef } from 'react';
import { useChange, useOpenSession } from '../open-session';
import { AddressSheet } from './AddressSheet';

const { patchCheckoutSessionDelivery } = checkoutApi.endpoints;

/** Where the order goes. */
export function DeliverySection({ config, state }: UiComponent) {
  const { data } = useOpenSession();
  const copy = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.ADDRESS, DEFAULT_ADDRESS_COPY);
  const { deliveryNote } = useCheckoutCopyFor(CHECKOUT_COPY_SECTION.SHIPPING, DEFAULT_SHIPPING_COPY);
  const { attempt } = useChange(copy.errorBody);
  // Shared with the sheet: the row opens it through this handle, and the sheet closes itself
  // through the same one after saving.
  const sheet = useRef<SheetHandle>(null);
  const { deliveryAddress } = resolveBondTo(data, config.bondTo);
  const { isDisabled } = resolveComponentDisabledState(config.isDisabled, config.disabledReason, state);
  // Stays undefined without an address; the row then invites the member to add one, shows the
  // delivery note and isn't masked.
  const shown = deliveryAddress && formatDeliveryAddress(deliveryAddress);

  // The promise has to be returned: its message keeps the sheet open, and undefined lets it close.
  const deliverTo = (address: DeliveryAddress) =>
    attempt({ config, values: { deliveryAddress: address } }, (key) =>
      patchCheckoutSessionDelivery.initiate({ ...key, address }),
    );

  return (
    <>
      <LinkRow
        mask={shown !== undefined}
        icon="map-pin-regular"
        title={shown?.street ?? copy.addAddress}
        note={shown?.place ?? deliveryNote}
        isDisabled={isDisabled}
        onPress={() => sheet.current?.open()}
      />
      {/* The sheet says why an address is refused: here, that would stand under the former one. */}
      <AddressSheet ref={sheet} copy={copy} onSave={deliverTo} />
    </>
  );
}
