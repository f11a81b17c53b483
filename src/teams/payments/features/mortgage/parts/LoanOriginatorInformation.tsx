import { UWM_LOGO_URL } from '@core/features/mortgage/constants';
import type { LoanOriginator } from '@core/features/mortgage/types';
import { formatPhoneNumberIntl } from '@core/services/format/phone';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showAlert } from '@platform/alert';
import { openSystemLink } from '@platform/links';
import { StyleSheet, View } from 'react-native';
import { LOGO_HEIGHT, logoWidthOf } from '../chart';
import { dialUrlOf, getUwmPhoneUrl, UWM_PHONE } from '../texts';

const LenderLogo = ({ logoUrl }: { logoUrl?: string }) =>
  logoUrl ? (
    <CoreImageSvg uri={logoUrl} width={logoWidthOf(logoUrl)} height={LOGO_HEIGHT} resizeMode="contain" />
  ) : null;

interface ContactProps {
  icon: IconToken;
  text: string;
  href?: string;
  accessibilityLabel?: string;
}

function ContactRow({ icon, text, href, accessibilityLabel = text }: ContactProps) {
  const content = (
    <>
      <Icon token={icon} size="content-xs-h" color={SECONDARY_COLOR} />
      <Secondary.Sm style={styles.text}>{text}</Secondary.Sm>
    </>
  );
  if (!href) return <View style={styles.row}>{content}</View>;
  const open = () =>
    openSystemLink(href).catch(() => showAlert('Unable to open', 'No app is available to handle this action.'));
  return (
    <PressTarget role="link" accessibilityLabel={accessibilityLabel} style={styles.row} onPress={open}>
      {content}
    </PressTarget>
  );
}

const Originator = ({ name, logoUrl, officerName, nmlsId, phone, email, address }: LoanOriginator) => (
  <Card layout="dense">
    <Box gap="between-2xs">
      <LenderLogo logoUrl={logoUrl} />
      <Strong.Xs>{name}</Strong.Xs>
      {officerName && (
        <ContactRow icon="user-regular" text={nmlsId ? `${officerName}, NMLS #${nmlsId}` : officerName} />
      )}
      {phone && (
        <ContactRow
          icon="phone-regular"
          text={formatPhoneNumberIntl(phone)}
          href={dialUrlOf(phone)}
          accessibilityLabel={`Call ${formatPhoneNumberIntl(phone)}`}
        />
      )}
      {email && (
        <ContactRow
          icon="envelope-regular"
          text={email}
          href={`mailto:${encodeURIComponent(email).replace('%40', '@')}`}
        />
      )}
      {address && <ContactRow icon="map-pin-regular" text={address} />}
    </Box>
  </Card>
);

const UwmFallback = () => (
  <Card layout="dense">
    <Box gap="between-2xs">
      <LenderLogo logoUrl={UWM_LOGO_URL} />
      <Strong.Xs>UWM Customer Care</Strong.Xs>
      <ContactRow
        icon="phone-regular"
        text={UWM_PHONE}
        href={getUwmPhoneUrl()}
        accessibilityLabel={`Call ${UWM_PHONE}`}
      />
    </Box>
  </Card>
);

/** The lender who made the loan, where known, and the servicer, who answers questions about payments. */
export const LoanOriginatorInformation = ({ originator }: { originator?: LoanOriginator }) => (
  <Box gap="between-sm">
    <SectionHeading title="Lender information" />
    {originator && <Originator {...originator} />}
    <UwmFallback />
  </Box>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 36 },
  // Lets a long email address break.
  text: { flex: 1, minWidth: 0 },
});
