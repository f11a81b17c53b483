import type { BnplProvider } from '@core/features/payment-checkout/types';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { StyleSheet, View } from 'react-native';
import { HighlightTintGradient } from './HighlightTintGradient';

export const PARTNER_ICONS: Record<BnplProvider, IconToken> = {
  flex: 'pie-chart-50-regular',
  livble: 'calendar-check-regular',
  afterpay: 'coin-dollar-regular',
};

const COLORS: Record<BnplProvider, string> = { flex: '#5B3FB0', livble: '#B4502E', afterpay: '#0E7A5F' };

/** As large as a row's thumbnail, so that partners line up with the wallet's accounts. */
export const PartnerLogo = ({ provider }: { provider: BnplProvider }) => (
  <View aria-hidden style={[styles.box, { backgroundColor: COLORS[provider] }]}>
    <HighlightTintGradient />
    <Icon token={PARTNER_ICONS[provider]} size="content-sm" color="visual/foreground/content/on-scrim-black" />
  </View>
);

const styles = StyleSheet.create({
  box: { width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
