import { useGetMerchantQuery } from '@core/features/merchants/requests';
import type { MerchantEntity } from '@core/features/merchants/types';
import { trackEvent } from '@core/services/analytics/session-analytics';
import { formatPhoneNumberDigits } from '@core/services/format/phone';
import { openExternalLink } from '@core/services/links/open-link';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Box } from '@kit/styles/Box';
import { useZelkSafeInsets } from '@kit/surfaces/insets/safe-insets';
import { Label } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { DirectionsSheet } from './DirectionsSheet';

const ON_BAR = 'action/foreground/content/on-primary';

const Action = ({ icon, label, onPress }: { icon: IconToken; label: string; onPress: () => void }) => (
  <PressTarget onPress={onPress} style={styles.action}>
    <Icon token={icon} size="content-xs" color={ON_BAR} />
    <Label.Sm color={ON_BAR} maxFontSizeMultiplier={2.5} style={{ flexShrink: 1 }}>
      {label}
    </Label.Sm>
  </PressTarget>
);

/** The ways to reach a restaurant, below its scrolling page. */
export function ReservationDetailsFooter({ merchant }: { merchant: MerchantEntity }) {
  const { bottom } = useZelkSafeInsets();
  const { name, city, phoneNumber, streetAddress } = merchant.entityData;
  const { currentData: record } = useGetMerchantQuery({ merchantId: merchant.id });
  const [isChoosingMap, setChoosingMap] = useState(false);

  function call() {
    const restaurant = { ...record, name, city, phone_number: { phone_number: phoneNumber } };
    void trackEvent('click', {
      code: 'call-restaurant-button',
      section: 'reservation-details-footer',
      screen: 'restaurant-details',
      category: 'dining',
      restaurant,
      metadata: restaurant,
    });
    void openExternalLink(`tel:${formatPhoneNumberDigits(phoneNumber ?? '')}`);
  }

  if (!phoneNumber && !streetAddress) return null;
  return (
    <Box
      borderColor="element/foreground/contour/divider"
      style={[styles.place, { paddingBottom: Math.max(bottom, 20) }]}
    >
      <Box bg="action/background/primary" style={styles.bar}>
        {phoneNumber && <Action icon="phone-fill" label="Call" onPress={call} />}
        {phoneNumber && streetAddress && <Box bg="element/foreground/contour/outline" style={styles.divider} />}
        {streetAddress && (
          <Action icon="navigation-arrow-fill" label="Directions" onPress={() => setChoosingMap(true)} />
        )}
      </Box>
      <DirectionsSheet merchant={merchant} show={isChoosingMap} close={() => setChoosingMap(false)} />
    </Box>
  );
}

const styles = StyleSheet.create({
  place: { paddingTop: 12, alignItems: 'center', borderTopWidth: StyleSheet.hairlineWidth },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 22,
    paddingHorizontal: 6,
    boxShadow: '0 16px 24px rgba(0, 0, 0, 0.22)',
  },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 10,
    borderRadius: 22,
  },
  divider: { width: 1, height: 16 },
});
