import { useWrongField } from '@app/shared/forms/use-wrong-field';
import { withSheetKeyboardAssist } from '@app/teams/local-merchants/features/car-service/parts/text-inputs';
import type {
  DeliveryAddress,
  DeliveryContact,
  DropOffOption as Option,
  StorefrontOrderRecord,
} from '@core/features/storefront/types';
import { formatPhoneNumberE164, formatPhoneNumberIntl } from '@core/services/format/phone';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Radio } from '@kit/controls/selection/Radio';
import { TextEntry } from '@kit/controls/text-entries/TextEntry';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Image } from '@kit/images/Image';
import { Divider } from '@kit/layout/Divider';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body, Heading } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getAddressInfoString, getDropOffOptionString } from '../rules';
import { useStorefrontDeliveryState } from '../state';
import { storefrontStrings } from '../texts';

/** The partner's name, set as its mark. */
const GoPuff = () => (
  <Body.Sm weight="emphasis" color="action/foreground/content/context">
    gopuff
  </Body.Sm>
);

export const CheckoutLabel = ({ label, showPoweredBy = false }: { label: string; showPoweredBy?: boolean }) => (
  <View style={styles.label}>
    <Heading.Xs>{label}</Heading.Xs>
    {showPoweredBy && (
      <Body.Sm color="action/foreground/content/context">
        {`${storefrontStrings.POWERED_BY} `}
        <GoPuff />
      </Body.Sm>
    )}
  </View>
);

interface InfoBarProps {
  icon: IconToken;
  label: string;
  value: string;
  onPress?: () => void;
  isEditable: boolean;
}

/** One fact of the order, which a press changes. */
export function CheckoutInfoBar({ icon, label, value, onPress, isEditable }: InfoBarProps) {
  const content = (
    <>
      <Icon token={icon} size="content-sm" color="action/foreground/content/context" />
      <View style={styles.texts}>
        <Secondary.Xs>{label}</Secondary.Xs>
        <Strong.Xxs mask>{value}</Strong.Xxs>
      </View>
      {isEditable && <Caret />}
    </>
  );
  if (!onPress) return <View style={styles.bar}>{content}</View>;
  return (
    <PressTarget style={styles.bar} onPress={onPress}>
      {content}
    </PressTarget>
  );
}

interface AddressProps {
  /** In place of the store's delivery address. */
  overrideAddress?: DeliveryAddress;
  editable?: boolean;
  noNavigate?: boolean;
}

export function CheckoutAddressInfo({ overrideAddress, editable = true, noNavigate = false }: AddressProps) {
  const { navigateTo } = useZelkNavigation();
  const { deliveryAddress } = useStorefrontDeliveryState().state;
  const { addressLine1, addressLine2, city, state, postalCode } = overrideAddress ?? deliveryAddress ?? {};
  return (
    <CheckoutInfoBar
      icon="map-pin-fill"
      label={storefrontStrings.DELIVER_TO}
      value={getAddressInfoString(addressLine1, addressLine2, city, state, postalCode) || 'Choose an address'}
      isEditable={editable}
      onPress={editable && !noNavigate ? () => navigateTo('StorefrontConfirmDeliveryAddress') : undefined}
    />
  );
}

const SheetTextEntry = withSheetKeyboardAssist(TextEntry);

interface ContactProps {
  contact: DeliveryContact;
  onChange?: (contact: DeliveryContact) => void;
}

function ContactForm({ contact, onSave }: { contact: DeliveryContact; onSave: (contact: DeliveryContact) => void }) {
  const [name, setName] = useState(contact.name);
  const [phone, setPhone] = useState(formatPhoneNumberIntl(contact.phoneNumber));
  const [isChecked, setIsChecked] = useState(false);
  const phoneNumber = formatPhoneNumberE164(phone, 'US');
  const { refOf, leadToWrong } = useWrongField<'name' | 'phone'>();
  const errors = {
    name: name.trim() ? undefined : 'Enter a name',
    phone: phoneNumber ? undefined : 'Enter a valid phone number',
  };
  const nameError = isChecked ? errors.name : undefined;
  const phoneError = isChecked ? errors.phone : undefined;

  function save() {
    setIsChecked(true);
    if (!leadToWrong(errors) && phoneNumber) onSave({ name: name.trim(), phoneNumber });
  }

  return (
    <Box gap="between-lg" pt="padding-4xl">
      <Heading.Sm>Who’s receiving this?</Heading.Sm>
      <SheetTextEntry
        ref={refOf('name')}
        label="Name"
        value={name}
        autoComplete="name"
        onChangeText={setName}
        hasError={nameError !== undefined}
        helperText={nameError}
      />
      <SheetTextEntry
        ref={refOf('phone')}
        label="Phone number"
        value={phone}
        inputMode="tel"
        autoComplete="tel"
        onChangeText={setPhone}
        hasError={phoneError !== undefined}
        helperText={phoneError ?? 'Your driver calls or texts this number.'}
      />
      <Button content="Save" color="contrast" size="large" behavior="fill" onPress={save} />
    </Box>
  );
}

/** Whom the driver asks for, and the sheet that changes it. */
export function CheckoutContactInfo({ contact, onChange }: ContactProps) {
  const [isOpen, setIsOpen] = useState(false);
  const [openings, setOpenings] = useState(0);
  const value = [contact.name, formatPhoneNumberIntl(contact.phoneNumber)].filter(Boolean).join(' · ');
  const open = () => {
    setOpenings(openings + 1);
    setIsOpen(true);
  };
  return (
    <>
      <CheckoutInfoBar
        icon="user-fill"
        label="Contact"
        value={value || 'Add your name and phone number'}
        isEditable={onChange !== undefined}
        onPress={onChange && open}
      />
      <SheetDialog show={isOpen} close={() => setIsOpen(false)} accessibilityLabel="Contact">
        <ContactForm
          key={openings}
          contact={contact}
          onSave={(changed) => {
            onChange?.(changed);
            setIsOpen(false);
          }}
        />
      </SheetDialog>
    </>
  );
}

interface DropOffProps {
  option: Option;
  isSelected: boolean;
  onPress: () => void;
}

export function DropOffOption({ option, isSelected, onPress }: DropOffProps) {
  const { color } = useZelkTheme().newTheme;
  const label = getDropOffOptionString(option);
  const look = isSelected
    ? { borderColor: color['action/foreground/content/context'], backgroundColor: color['element/background/surface'] }
    : { borderColor: color['element/foreground/contour/outline-alternate'] };
  return (
    <PressTarget
      role="radio"
      aria-checked={isSelected}
      aria-label={label}
      onPress={onPress}
      style={[styles.option, look]}
    >
      <Icon token="door-fill" size="content-sm" color="action/foreground/content/context" />
      <Heading.Xs weight="standard" isHeading={false} style={styles.texts}>
        {label}
      </Heading.Xs>
      <Radio removePadding isSelected={isSelected} color="context" style={styles.radio} />
    </PressTarget>
  );
}

/** Says that an ID is checked, on a product's page or at the checkout. */
export function AlcoholWarning({ type = 'product' }: { type?: 'product' | (string & {}) }) {
  const isProduct = type === 'product';
  const color = isProduct
    ? 'validation/foreground/content/on-warning-container'
    : 'element/foreground/content/on-surface-alternate';
  return (
    <Box bg="validation/background/warning-container" radius="radius-md" p="padding-xl" style={styles.notice}>
      <Icon token="card-id-regular" size="content-sm" color={color} />
      <Body.Sm color={color} style={styles.texts}>
        {isProduct ? storefrontStrings.ALCOHOL_WARNING_MESSAGE : storefrontStrings.ALCOHOL_WARNING_MESSAGE_CHECKOUT}
      </Body.Sm>
    </Box>
  );
}

export const CheckoutItemList = ({ items }: { items: NonNullable<StorefrontOrderRecord['items']> }) => (
  <Box gap="between-lg">
    {/* Two sizes of a product can have one title. */}
    {items.map(({ title, imageUrl, quantity }, index) => (
      <View accessible key={index} style={styles.item}>
        <Image source={imageUrl} width={40} height={40} skeletonBorderRadius={8} />
        <View style={styles.texts}>
          <Strong.Xxs numberOfLines={1}>{title}</Strong.Xxs>
          <Secondary.Sm>{`x${quantity}`}</Secondary.Sm>
        </View>
      </View>
    ))}
    <Divider />
  </Box>
);

const styles = StyleSheet.create({
  label: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56, borderRadius: 12 },
  texts: { flex: 1 },
  radio: { alignSelf: 'center' },
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 16,
  },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 12 },
});
