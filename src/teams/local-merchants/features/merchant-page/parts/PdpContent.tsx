import type { MerchantProps } from '@app/shared/merchant/types';
import {
  getActionBodyDisplayKeys,
  getDisplayKeyIcon,
  getDisplayKeyLabel,
  getFooterDisplayKeys,
  getHeaderDisplayKeys,
} from '@core/features/merchant-display/plan-accessors';
import { getMerchantImageUrls } from '@core/features/merchants/rules';
import { usePLXScreenPlacements } from '@core/features/placements/requests';
import type { PlxOffer } from '@core/features/placements/types';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { trackColors } from '@kit/controls/switches/track-colors';
import { HeldBack, LoadingRowGroup } from '@kit/screen/loading';
import { pageColumn } from '@kit/screen/page-layout';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeepMounted } from '../../car-service/parts/controls';
import { usePersonalizedDescriptionText } from '../personalized-text';
import { type BodySection, getPageConfig, getPageConfigKey, getVisibleSections, type PdpVariant } from '../rules';
import { getBodyComponent, PersonalizedDescription, PlxOffers } from './body';
import { AskConciergeButton, useConciergeHandOff } from './concierge';
import { PdpFooter } from './footer';
import { HeaderCarousel, PdpHeaderContent } from './header';

interface TabSelectorProps {
  sections: Pick<BodySection, 'name' | 'label'>[];
  activeIndex: number;
  onSelectIndex: (index: number) => void;
}

/** Tabs share one line: in larger type, a word such as “Overview” would break. */
const MOST_GROWTH = 2;

export function BodySectionTabSelector({ sections, activeIndex, onSelectIndex }: TabSelectorProps) {
  const { track, raised } = trackColors(useZelkTheme());
  if (sections.length <= 1) return null;
  return (
    <Box role="tablist" flexDirection="row" p="padding-xs" radius="radius-max" style={{ backgroundColor: track }}>
      {sections.map(({ name, label = name }, index) => {
        const isActive = index === activeIndex;
        return (
          <PressTarget
            key={name}
            role="tab"
            aria-selected={isActive}
            onPress={() => onSelectIndex(index)}
            style={styles.tab}
          >
            <Box
              py="padding-lg"
              alignItems="center"
              radius="radius-max"
              style={isActive && { backgroundColor: raised }}
            >
              <Body.Sm maxFontSizeMultiplier={MOST_GROWTH} color={isActive ? undefined : SECONDARY_COLOR}>
                {label}
              </Body.Sm>
            </Box>
          </PressTarget>
        );
      })}
    </Box>
  );
}

/** Without a picture it keeps the name clear of the floating button. */
export const PdpHero = ({
  merchant,
  hasHeroImage,
  variant,
}: MerchantProps & { hasHeroImage: boolean; variant?: PdpVariant }) => (
  <Box alignItems="center" style={styles.hero}>
    {hasHeroImage && <HeaderCarousel merchant={merchant} variant={variant} />}
  </Box>
);

export const hasHero = ({ merchant }: MerchantProps) =>
  getMerchantImageUrls(merchant).length > 0 || merchant.entityData.heroVideo !== undefined;

/** A loaded merchant, from the gallery to the footer, as its configuration lays it out. It doesn't scroll by itself. */
export function PdpContent({ merchant, offer, variant }: MerchantProps & { offer?: PlxOffer; variant?: PdpVariant }) {
  const [wantedIndex, setIndex] = useState(0);
  const categoryToken = getPageConfigKey(merchant);
  const config = getPageConfig(categoryToken);
  const { prompts, ask } = useConciergeHandOff({ merchant });
  const recommendationModel = categoryToken.startsWith('DINING') ? undefined : 'ALL_BENEFITS';
  const descriptionText = usePersonalizedDescriptionText(merchant, config, { offer, recommendationModel });
  const placements = usePLXScreenPlacements(config.plxScreenId);
  const [haveOffersLoaded, setHaveOffersLoaded] = useState(false);
  // Nearly every place has some.
  const hasOffers = placements.isLoading || Boolean(placements.data?.placements.length);
  // They would push away what stands below them.
  const areOffersAwaited = useBriefWait(hasOffers && !haveOffersLoaded);

  const sections = getVisibleSections(config, { merchant, categoryToken, hasOffers, descriptionText, prompts });
  const activeIndex = Math.min(wantedIndex, sections.length - 1);
  const hasHeroImage = hasHero({ merchant });

  function draw(key: string) {
    const props = { merchant, label: getDisplayKeyLabel(config, key) };
    if (key === 'plxOffers') {
      const onLoaded = () => setHaveOffersLoaded(true);
      return <PlxOffers key={key} {...props} screenId={config.plxScreenId} onLoaded={onLoaded} />;
    }
    if (key === 'personalizedDescription') {
      const personal = { icon: getDisplayKeyIcon(config, key), descriptionText, prompts, onPromptPress: ask };
      return <PersonalizedDescription key={key} {...props} {...personal} />;
    }
    const Widget = getBodyComponent(key);
    // The main action keeps its place while it loads.
    const fallback = key === 'merchantAction' && <Skeleton height={52} borderRadius={26} />;
    return (
      <Suspense key={key} fallback={fallback}>
        {Widget && <Widget {...props} />}
      </Suspense>
    );
  }

  function drawSection({ displayKeys }: BodySection) {
    const end = displayKeys.indexOf('plxOffers') + 1;
    const below = displayKeys.slice(end);
    return (
      <Box gap="between-2xl">
        {displayKeys.slice(0, end).map(draw)}
        {below.length > 0 && (
          <HeldBack
            isWaiting={end > 0 && areOffersAwaited}
            placeholder={<LoadingRowGroup count={6} />}
            gap="between-2xl"
          >
            {below.map(draw)}
          </HeldBack>
        )}
      </Box>
    );
  }

  const hasOffersInSight = sections[activeIndex]?.displayKeys.includes('plxOffers') === true;

  return (
    <View testID="merchant-page">
      <PdpHero merchant={merchant} hasHeroImage={hasHeroImage} variant={variant} />
      <Box gap="between-2xl" pt="padding-4xl" style={pageColumn}>
        <PdpHeaderContent
          merchant={merchant}
          headerKeys={getHeaderDisplayKeys(config)}
          firstBodySectionKeys={sections[0]?.displayKeys ?? []}
          hasHeroImage={hasHeroImage}
        />
        {getActionBodyDisplayKeys(config).map(draw)}
        <AskConciergeButton merchant={merchant} />
        <BodySectionTabSelector sections={sections} activeIndex={activeIndex} onSelectIndex={setIndex} />
        {/* A chosen day or party size is still there after a look at the other tab. */}
        <View>
          {sections.map((section, index) => (
            <KeepMounted key={section.name} visible={index === activeIndex}>
              {drawSection(section)}
            </KeepMounted>
          ))}
        </View>
      </Box>
      <HeldBack isWaiting={areOffersAwaited && hasOffersInSight}>
        <PdpFooter
          merchant={merchant}
          footerKeys={getFooterDisplayKeys(config)}
          contentMarginStyle={pageColumn}
          pageConfig={config}
        />
      </HeldBack>
    </View>
  );
}

const styles = StyleSheet.create({ hero: { minHeight: 64 }, tab: { flex: 1, borderRadius: 999 } });
