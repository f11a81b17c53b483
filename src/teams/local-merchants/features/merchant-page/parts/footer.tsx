/*
 * Draws the foot of a merchant page: a divider, then one widget for each configured key that has
 * one. The ancillary details widget turns hours, address and phone number into rows, and the
 * configured type decides whether a row opens a sheet, leaves the app or just shows its value.
 * Both the list of rows and the labels come from the page's display plan, so the same plan must be
 * passed all the way down.
 */
import { getCaller, useAddressWith3rdParty } from '@app/shared/merchant/links';
import type { MerchantProps } from '@app/shared/merchant/types';
import { getDisplayKeyLabel } from '@core/features/merchant-display/plan-accessors';
import type { AncillaryDetailItem, MerchantDisplayPlan } from '@core/features/merchant-display/types';
import { getFullAddress } from '@core/features/merchants/address';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { EASTERN_TIMEZONE, parseInTimezone } from '@core/services/time/date-time';
import { MINUTE_MS } from '@core/services/time/durations';
import { useTimestamp } from '@core/services/time/use-time';
import { Divider } from '@kit/layout/Divider';
import { ItemRow, LinkRow, Rows, ValueLine } from '@kit/screen/rows';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ComponentType, type ReactNode, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { formatHours, WEEKDAYS } from '../hours';

export const SectionDivider = () => (
  <Box my="between-2xl" mx="between-lg">
    <Divider color="element/foreground/contour/outline-alternate" />
  </Box>
);

type Detail = AncillaryDetailItem['detail'];

interface DetailSheetProps {
  title: string;
  show: boolean;
  close: () => void;
  children: ReactNode;
}

/**
 * Takes show and close out of the rest props and hands them on unchanged; the title is both the
 * heading and the spoken name.
 */
const DetailSheet = ({ title, children, ...sheet }: DetailSheetProps) => (
  <SheetDialog {...sheet} accessibilityLabel={title}>
    <Box pt="padding-4xl" gap="between-sm">
      <Heading.Md>{title}</Heading.Md>
      {children}
    </Box>
  </SheetDialog>
);

interface FooterWidgetProps extends MerchantProps {
  label?: string;
  displayConfig?: MerchantDisplayPlan;
}

/** Hours, address and phone number, as far as the page lists them and the merchant has them. */
export function AncillaryDetailsItems({ merchant, label, displayConfig }: FooterWidgetProps) {
  const { hours, timeZone = EASTERN_TIMEZONE, phoneNumber } = merchant.entityData;
  // One state names the open sheet, so the two sheets can't be open together, and undefined means
  // closed.
  const [sheet, setSheet] = useState<Detail>();
  // Renewed each minute, so that "today" moves on when midnight passes with the page open.
  const now = new Date(useTimestamp({ every: MINUTE_MS }));
  const address = getFullAddress(merchant);
  const { openGoogleMaps, openAppleMaps, copyAddress } = useAddressWith3rdParty({ address });

  // The weekday counts in the merchant's zone, not the member's: at 03:00 UTC on a Tuesday it is
  // still Monday in New York, which gives index 1. Since getDay starts at 0 for Sunday, hours and
  // WEEKDAYS must start there too.
  const today = parseInTimezone(now, timeZone).getDay();
  const values: Record<Detail, string | undefined> = {
    hours: hours && `Today: ${formatHours(hours[today])}`,
    address,
    phone: formatPhoneNumberIntl(phoneNumber),
  };
  // Rows keep the configured order. A detail the merchant has no value for is dropped, and without
  // a plan there are no rows at all.
  const items = displayConfig?.displayKeys.ancillaryDetailsItems?.dataSource.items?.filter(
    ({ detail }) => values[detail],
  );
  if (!items?.length) return null;

  const close = () => setSheet(undefined);
  // Builds a press handler that closes the sheet first and then acts.
  const closeAnd = (act: () => unknown) => () => {
    close();
    act();
  };

  function drawRow({ type, detail, label: title, icon }: AncillaryDetailItem) {
    const row = { icon, title, note: values[detail] };
    // Used by LINK rows: the phone row calls, the others open the map. If there is no opener, a
    // LINK row falls through to the plain row below, and its value can still be read.
    const openOutside = detail === 'phone' ? getCaller(merchant) : openGoogleMaps;
    if (type === 'MODAL') return <LinkRow key={detail} {...row} onPress={() => setSheet(detail)} />;
    if (type === 'LINK' && openOutside) return <LinkRow key={detail} {...row} isExternal onPress={openOutside} />;
    return <ItemRow key={detail} {...row} />;
  }

  return (
    <View>
      {label && <SectionHeading title={label} />}
      <Rows>{items.map(drawRow)}</Rows>
      <DetailSheet title="Hours" show={sheet === 'hours'} close={close}>
        <View>
          {WEEKDAYS.map((day, index) => (
            <ValueLine key={day} label={index === today ? `${day} (today)` : day} value={formatHours(hours?.[index])} />
          ))}
        </View>
      </DetailSheet>
      <DetailSheet title="Address" show={sheet === 'address'} close={close}>
        <Secondary.Md>{address}</Secondary.Md>
        <Rows>
          <LinkRow
            icon="map-trifold-regular"
            title="Open in Google Maps"
            isExternal
            onPress={closeAnd(openGoogleMaps)}
          />
          <LinkRow
            icon="navigation-arrow-regular"
            title="Open in Apple Maps"
            isExternal
            onPress={closeAnd(openAppleMaps)}
          />
          <ItemRow icon="copy-regular" title="Copy address" onPress={closeAnd(copyAddress)} />
        </Rows>
      </DetailSheet>
    </View>
  );
}

/**
 * A new footer widget needs an entry here; its key is then known to both lookups below.
 */
const FOOTER_WIDGETS = new Map<string, ComponentType<FooterWidgetProps>>([
  ['ancillaryDetailsItems', AncillaryDetailsItems],
]);

export const getFooterComponent = (displayKey: string) => FOOTER_WIDGETS.get(displayKey);
/**
 * Lets a caller test a key without taking the component.
 */
export const hasFooterComponent = (displayKey: string) => FOOTER_WIDGETS.has(displayKey);

interface PdpFooterProps extends MerchantProps {
  footerKeys: string[];
  contentMarginStyle?: StyleProp<ViewStyle>;
  pageConfig: MerchantDisplayPlan;
}

/**
 * Returning early for an empty list also keeps the divider from standing alone.
 */
export function PdpFooter({ merchant, footerKeys, contentMarginStyle, pageConfig }: PdpFooterProps) {
  if (footerKeys.length === 0) return null;
  return (
    <View>
      <SectionDivider />
      <Box gap="between-md" style={contentMarginStyle}>
        {footerKeys.map((key) => {
          // A key without a widget gives undefined, which React skips, so an unknown key in the
          // plan does no harm to its neighbors.
          const Widget = getFooterComponent(key);
          const label = getDisplayKeyLabel(pageConfig, key);
          return Widget && <Widget key={key} merchant={merchant} label={label} displayConfig={pageConfig} />;
        })}
      </Box>
    </View>
  );
}
