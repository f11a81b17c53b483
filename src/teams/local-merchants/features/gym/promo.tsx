import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { calculateProgressPercentage } from '@core/features/gym/rules';
import { useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import { openLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { CoreImage } from '@kit/images/CoreImage';
import { Secondary, Strong } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { type SheetController, useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { resolveServiceUrl } from '@platform/http/service-origin';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { type EquinoxPromo, getPromoConfig, type PromoConfig, useEquinoxPromo } from './content';

export const EQUINOX_PROMO_CARD_HEIGHT = 423;
export const EQUINOX_PROMO_CARD_HERO_HEIGHT = 199;
export const EQUINOX_PROMO_SHEET_HERO_HEIGHT = 268;

function Hero({ url, height, fade }: { url: string | null; height: number; fade: number }) {
  const surface = useZelkTheme().newTheme.color['element/background/surface'];
  if (!url) return null;
  return (
    <View style={{ height }}>
      <CoreImage source={{ uri: url }} style={StyleSheet.absoluteFill} />
      <LinearGradient colors={[`${surface}00`, surface]} style={[styles.fade, { height: fade }]} />
    </View>
  );
}

function TermsLink({ promo }: { promo: EquinoxPromo }) {
  const { termsCta, termsUrl } = promo;
  if (!termsCta || !termsUrl) return null;
  return (
    <Secondary.Sm role="link" underline style={styles.terms} onPress={() => void openLink(resolveServiceUrl(termsUrl))}>
      {termsCta}
    </Secondary.Sm>
  );
}

interface CardProps {
  promo: EquinoxPromo;
  card: NonNullable<PromoConfig['card']>;
  onPress: () => void;
}

/** For a member who hasn't linked yet. */
export function EquinoxPromoCard({ promo, card, onPress }: CardProps) {
  return (
    <Box
      bg="element/background/surface"
      radius="radius-lg"
      borderWidth="stroke-xs"
      borderColor="element/foreground/contour/divider"
      style={styles.card}
    >
      <Hero url={promo.raffleHero} height={EQUINOX_PROMO_CARD_HERO_HEIGHT} fade={96} />
      <Box gap="between-xl" p="padding-4xl" style={styles.cardContent}>
        <Box gap="between-xs">
          <Heading.Md>{card.title}</Heading.Md>
          <Secondary.Md>{card.description}</Secondary.Md>
        </Box>
        <Button content="See how it works" size="large" behavior="fill" onPress={onPress} />
      </Box>
    </Box>
  );
}

interface SheetProps {
  sheet: SheetController;
  promo: EquinoxPromo;
  config: PromoConfig;
}

export function EquinoxPromoSheet({ sheet, promo, config }: SheetProps) {
  const { openSignUp, connectMembership } = useEquinoxSignUpState();
  const { title, body, cta } = config.sheet;

  function follow() {
    sheet.close();
    if (config.ctaAction === 'signup') openSignUp();
    else connectMembership();
  }

  return (
    <SheetPartial ref={sheet.ref} accessibilityLabel={title ?? undefined} contentContainerStyle={styles.sheet}>
      <Hero url={promo.raffleHero} height={EQUINOX_PROMO_SHEET_HERO_HEIGHT} fade={112} />
      <Box gap="between-sm" px="padding-5xl" pt="padding-4xl">
        <Heading.Lg>{title}</Heading.Lg>
        <Markdown>{body}</Markdown>
        <TermsLink promo={promo} />
        {cta && config.ctaAction && (
          <Box mt="between-md">
            <Button content={cta} size="large" behavior="fill" onPress={follow} />
          </Box>
        )}
      </Box>
    </SheetPartial>
  );
}

/** How many of the raffle's check-ins a linked member has. */
export function EquinoxCheckInCounter({ promo, onPress }: { promo: EquinoxPromo; onPress: () => void }) {
  const { count, goal = 0 } = useEquinoxSignUpState().memberDetails?.checkIns ?? {};
  const { title, description, counterText } = promo.checkIn;
  return (
    <Box gap="between-md">
      <View style={styles.titleRow}>
        <Heading.Sm style={styles.title}>{title}</Heading.Sm>
        <Button content="How it works" treatment="ghost" size="small" onPress={onPress} />
      </View>
      <Secondary.Sm>{description}</Secondary.Sm>
      {count !== undefined && (
        <Box
          alignItems="center"
          gap="between-2xs"
          p="padding-3xl"
          radius="radius-lg"
          bg="element/background/container-low"
        >
          <Strong.Lg tabular>{String(count)}</Strong.Lg>
          <Secondary.Sm>{counterText}</Secondary.Sm>
          {goal > 0 && (
            <ProgressBar
              accessibilityLabel={`${count} of ${goal} check-ins`}
              progress={calculateProgressPercentage(count, goal) / 100}
              style={styles.progress}
            />
          )}
        </Box>
      )}
      <TermsLink promo={promo} />
    </Box>
  );
}

/** The partner's raffle, as far as it concerns the member. */
export function EquinoxPromotion() {
  const { promo } = useEquinoxPromo();
  const { memberDetails, isMemberDetailsSettled, hasFailed } = useEquinoxSignUpState();
  const sheet = useZelkSheet();
  const config = isMemberDetailsSettled && !hasFailed ? getPromoConfig({ promo, memberDetails }) : null;
  if (!promo || !config) return null;
  return (
    <>
      {config.card ? (
        <EquinoxPromoCard promo={promo} card={config.card} onPress={sheet.open} />
      ) : (
        <EquinoxCheckInCounter promo={promo} onPress={sheet.open} />
      )}
      <EquinoxPromoSheet sheet={sheet} promo={promo} config={config} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { minHeight: EQUINOX_PROMO_CARD_HEIGHT, overflow: 'hidden' },
  cardContent: { flex: 1, justifyContent: 'space-between' },
  fade: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  sheet: { paddingHorizontal: 0, paddingTop: 0 },
  terms: { alignSelf: 'flex-start', marginTop: 4 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  progress: { alignSelf: 'stretch', marginTop: 8 },
});
