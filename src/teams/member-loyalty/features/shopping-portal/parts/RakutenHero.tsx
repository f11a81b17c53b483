import { useFlag } from '@core/features/flags/flag-client';
import { formatPoints } from '@core/services/format/amounts';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading, Label } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet, View } from 'react-native';
import { RakutenFeatureFlag } from '../events';
import { isLinkingCompleteStatus } from '../rules';
import { BENEFITS } from '../texts';
import { useRakutenContext } from '../use-rakuten';
import { AccountStatus } from './AccountStatus';

const LOGO_CARD_WIDTH = 148;
const LOGO_CARD_HEIGHT = 102;

/** What the portal is, with the state of the member's account. */
export function RakutenHero({ onRetry }: { onRetry: () => unknown }) {
  const column = useTextColumn();
  const showsEarnRatio = useFlag(RakutenFeatureFlag.FEATURE_RAKUTEN_HERO_EARN_RATIO);
  return (
    <Card shadowMode="xSmallBottom" testID="rakuten-hero">
      <Box gap="between-xl">
        <View style={styles.header}>
          <Box
            accessible
            role="img"
            aria-label="Rakuten"
            bg="visual/fixed/neutral/neutral-fixed-white"
            borderColor="element/foreground/contour/divider"
            borderWidth="stroke-xs"
            radius="radius-md"
            style={styles.logo}
          >
            <Strong.Md color="visual/brand/alt/zelk-navy" maxFontSizeMultiplier={1.3}>
              Rakuten
            </Strong.Md>
          </Box>
          <View style={column}>
            <Strong.Sm>Earn points online</Strong.Sm>
            <Secondary.Sm>Cash back from the stores below turns into Zelk Points.</Secondary.Sm>
            {showsEarnRatio && <Label.Sm color="action/foreground/content/context">1¢ cash back = 1 point</Label.Sm>}
          </View>
        </View>
        <AccountStatus onRetry={onRetry} />
      </Box>
    </Card>
  );
}

interface BannerProps {
  title: string;
  description: string;
  icon: IconToken;
}

const Banner = ({ title, description, icon }: BannerProps) => (
  <Box
    bg="action/background/context-container"
    borderColor="element/foreground/contour/divider"
    borderWidth="stroke-xs"
    radius="radius-lg"
    p="padding-3xl"
    style={styles.banner}
  >
    <Icon token={icon} size="content-md" color="action/background/context" />
    <View style={styles.bannerTexts}>
      <Heading.Xxs color="action/foreground/content/context">{title}</Heading.Xxs>
      <Body.Sm color="action/foreground/content/on-context-container">{description}</Body.Sm>
    </View>
  </Box>
);

/** An offer for members who are new to the partner. */
export function NewUserOffer() {
  const isOn = useFlag(RakutenFeatureFlag.FEATURE_RAKUTEN_NEW_USER_OFFER);
  const { welcomeOffer } = useRakutenContext().account.data ?? {};
  if (!isOn || !welcomeOffer || welcomeOffer.isEarned) return null;
  return (
    <Banner
      icon="gift-fill"
      title="New to Rakuten?"
      description={`Create your account here and get ${formatPoints(welcomeOffer.points)} points.`}
    />
  );
}

/** The three steps to points, until the first one is done. */
export function InlineBenefitList() {
  const { data } = useRakutenContext().account;
  if (isLinkingCompleteStatus(data?.accountLinkStatus)) return null;
  return (
    <HorizontalScroller tabIndex={0} style={styles.benefits} contentContainerStyle={styles.benefitRow}>
      {BENEFITS.map(({ icon, title, text }, index) => (
        <Box
          accessible
          key={title}
          bg="element/background/container"
          radius="radius-lg"
          p="padding-3xl"
          style={styles.benefit}
        >
          <View style={styles.benefitHeader}>
            <Box borderColor="element/foreground/content/on-surface" style={styles.number}>
              <Label.Xs maxFontSizeMultiplier={1}>{index + 1}</Label.Xs>
            </Box>
            <Icon token={icon} size="content-sm" />
          </View>
          <Strong.Xxs>{title}</Strong.Xxs>
          <Secondary.Sm>{text}</Secondary.Sm>
        </Box>
      ))}
    </HorizontalScroller>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 16 },
  logo: { width: LOGO_CARD_WIDTH, height: LOGO_CARD_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  banner: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  bannerTexts: { flex: 1, gap: 2 },
  benefits: { marginHorizontal: -20 },
  benefitRow: { gap: 12, paddingHorizontal: 20 },
  benefit: { minWidth: 276, maxWidth: 276, gap: 4 },
  benefitHeader: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginBottom: 4 },
  number: {
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 0.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
