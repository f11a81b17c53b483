import { useAuth } from '@core/features/auth/selectors';
import { useGetCardAccountAttributesQuery } from '@core/features/zelk-card/requests';
import { CardTreatment, WalletBanner } from '@core/features/zelk-card/vocabulary';
import { Icon } from '@kit/icons/Icon';
import { Strong } from '@kit/screen/text';
import { PressableCard } from '@kit/surfaces/screens/PressableCard';
import { ThemeProvider, useZelkTheme } from '@kit/theme/ThemeProvider';
import { StyleSheet } from 'react-native';

/** The wallet's invitation to the branded card, for members who may have one. */
export function UpsellCard({ onPress }: { onPress: () => void }) {
  const { isAuthenticated } = useAuth();
  const { currentData } = useGetCardAccountAttributesQuery(undefined, { skip: !isAuthenticated });
  const { cardTreatment, banner } = currentData?.wallet ?? {};
  if (cardTreatment !== CardTreatment.WALLET_UPSELL && banner !== WalletBanner.UPSELL) return null;
  return (
    <ThemeProvider colorOptions={{ context: 'vellora' }}>
      <Offer onPress={onPress} />
    </ThemeProvider>
  );
}

function Offer({ onPress }: { onPress: () => void }) {
  const { color } = useZelkTheme().newTheme;
  const backgroundColor = color['action/background/context-container'];
  return (
    <PressableCard role="button" onPress={onPress} style={[styles.card, { backgroundColor }]}>
      <Icon token="megaphone-fill" size="icon-md" />
      <Strong.Xs style={styles.text}>Earn even more rewards with the new Zelk Cards</Strong.Xs>
      <Icon token="caret-right-bold" size="icon-sm" color="action/foreground/content/context" />
    </PressableCard>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 16, borderRadius: 16 },
  text: { flex: 1 },
});
