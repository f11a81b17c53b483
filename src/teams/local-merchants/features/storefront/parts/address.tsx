import { useTask } from '@app/shared/tasks/use-task';
import { useAuth } from '@core/features/auth/selectors';
import { formatHome } from '@core/features/residence/address';
import { useCurrentUnit } from '@core/features/residence/use-current-unit';
import type { DeliveryAddress } from '@core/features/storefront/types';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Divider } from '@kit/layout/Divider';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRows } from '@kit/screen/loading';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRLTAddress } from '../locations';
import { getAddressInfoString } from '../rules';
import { useRecentDeliveryAddresses, useStorefrontDeliveryState } from '../state';
import { StorefrontErrorMessages, storefrontStrings } from '../texts';

interface AddressTexts {
  main: string;
  sub: string;
}

export const AddressInfoComponent = ({ main, sub }: AddressTexts) => (
  <View style={styles.texts}>
    <Strong.Xxs mask>{main}</Strong.Xxs>
    <Secondary.Sm mask>{sub}</Secondary.Sm>
  </View>
);

interface ResultProps extends AddressTexts {
  onPress: () => void;
  /** An address is being looked up. Another press takes its place. */
  isBusy?: boolean;
  iconToken?: IconToken;
}

export const AddressResultItem = ({ main, sub, onPress, isBusy, iconToken = 'map-pin-fill' }: ResultProps) => (
  <>
    <PressTarget onPress={onPress} style={[styles.result, isBusy && styles.disabled]}>
      <Icon token={iconToken} size="content-sm" color="action/foreground/content/context" />
      <AddressInfoComponent main={main} sub={sub} />
    </PressTarget>
    <Divider />
  </>
);

interface OptionProps extends AddressTexts {
  isSelected?: boolean;
  disabled?: boolean;
  onPress: () => void;
  onDelete?: () => void;
}

export function AddressSaveOptionComponent(props: OptionProps) {
  const { main, sub, isSelected = false, disabled = false, onPress, onDelete } = props;
  const { color } = useZelkTheme().newTheme;
  const borderColor =
    color[isSelected ? 'action/foreground/content/context' : 'element/foreground/contour/outline-alternate'];
  return (
    <View
      style={[
        styles.option,
        { borderColor, backgroundColor: color['element/background/surface'] },
        disabled && styles.disabled,
      ]}
    >
      <PressTarget role="radio" aria-checked={isSelected} isDisabled={disabled} onPress={onPress} style={styles.choice}>
        <Icon token="map-pin-fill" size="content-sm" color="action/foreground/content/context" />
        <AddressInfoComponent main={main} sub={sub} />
        {isSelected && <Icon token="check-bold" size="content-sm" color="action/foreground/content/context" />}
      </PressTarget>
      {onDelete && (
        <PressTarget aria-label={`Delete ${main}`} reach={6} onPress={onDelete} style={styles.delete}>
          <Icon token="trash-regular" size="content-sm" color="validation/foreground/content/error" />
        </PressTarget>
      )}
    </View>
  );
}

const areaOf = ({ city, state, postalCode }: DeliveryAddress) =>
  getAddressInfoString(undefined, undefined, city, state, postalCode);

interface SavedProps {
  isBusy: boolean;
  onHome: () => void;
  onRecent: (id: string) => void;
}

/** The addresses that the member already has, shown until there are results. */
export function EmptyComponentAddressComponent({ isBusy, onHome, onRecent }: SavedProps) {
  const home = useRLTAddress();
  const { addresses, remove } = useRecentDeliveryAddresses();
  const { addressId, isHome, isAddressSet } = useStorefrontDeliveryState().state;
  const recents = addresses.filter((address) => !address.isHome);
  // The store itself loads the home only to deliver there.
  const { loading } = useCurrentUnit({ skip: !useAuth().isAuthenticated });
  if (useBriefWait(loading)) return <LoadingRows />;
  return (
    <Box gap="between-2xl" role="radiogroup" aria-label="Saved addresses">
      {home.isAddressValid && (
        <Box gap="between-sm">
          <Heading.Xs>Home</Heading.Xs>
          <AddressSaveOptionComponent
            main={formatHome(home.address.addressLine1, home.unitName)}
            sub={areaOf(home.address)}
            isSelected={isAddressSet && isHome}
            disabled={isBusy}
            onPress={onHome}
          />
        </Box>
      )}
      {recents.length > 0 && (
        <Box gap="between-sm">
          <Heading.Xs>Recent</Heading.Xs>
          {recents.map(({ id, deliveryTitle, deliveryAddress }) => (
            <AddressSaveOptionComponent
              key={id}
              main={deliveryTitle}
              sub={areaOf(deliveryAddress)}
              isSelected={isAddressSet && id === addressId}
              disabled={isBusy}
              onPress={() => onRecent(id)}
              onDelete={id === addressId ? undefined : () => remove(id)}
            />
          ))}
        </Box>
      )}
    </Box>
  );
}

interface ApartmentProps {
  isOpen: boolean;
  title: string;
  /** What the member has searched with the address. */
  initialApartment?: string;
  onClose: () => void;
  /** The button is busy until it resolves. */
  onSave: (apartment: string) => Promise<void>;
}

export function AddingApartmentSheet({ isOpen, title, initialApartment = '', onClose, onSave }: ApartmentProps) {
  const [apartment, setApartment] = useState(initialApartment);
  const saving = useTask(StorefrontErrorMessages.CART_ACTION);
  const save = () => void saving.run(() => onSave(apartment.trim()));
  return (
    <SheetDialog show={isOpen} close={onClose} accessibilityLabel="Apartment or unit">
      <Box gap="between-lg" pt="padding-4xl">
        <Box gap="between-2xs">
          <Heading.Sm mask>{title}</Heading.Sm>
          <Secondary.Md>If there’s an apartment or unit number, add it here.</Secondary.Md>
        </Box>
        <TextEntry
          label="Apartment or unit (optional)"
          value={apartment}
          maxLength={30}
          autoComplete="address-line2"
          onChangeText={setApartment}
          onSubmitEditing={save}
        />
        <ErrorText isTriedAgain={saving.isRunning}>{saving.error}</ErrorText>
        <Button
          content="Deliver here"
          color="contrast"
          size="large"
          behavior="fill"
          isLoading={saving.isRunning}
          onPress={save}
        />
      </Box>
    </SheetDialog>
  );
}

export function OutOfAreaSheet({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  const { TITLE, DESCRIPTION, BUTTON_TEXT } = storefrontStrings.OUT_OF_AREA;
  return (
    <SheetDialog show={isOpen} close={onClose} accessibilityLabel={TITLE}>
      <Box gap="between-lg" pt="padding-4xl">
        <Box gap="between-xs">
          <Heading.Sm>{TITLE}</Heading.Sm>
          <Secondary.Md>{DESCRIPTION}</Secondary.Md>
        </Box>
        <Button content={BUTTON_TEXT} color="contrast" size="large" behavior="fill" onPress={onClose} />
      </Box>
    </SheetDialog>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  result: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 10, borderRadius: 8 },
  option: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 16, paddingRight: 8 },
  choice: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    padding: 14,
    borderRadius: 16,
  },
  delete: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  disabled: { opacity: 0.7 },
});
