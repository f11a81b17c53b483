import type { MerchantProps } from '@app/shared/merchant/types';
import { getFooterDisplayKeys } from '@core/features/merchant-display/plan-accessors';
import { pageColumn } from '@kit/screen/page-layout';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ExtendableText } from '../../../parts/ExtendableText';
import { PlaceholderCard } from '../../../parts/PlaceholderCard';
import { PlaceActions } from '../parts/actions';
import { AskConciergeButton } from '../parts/concierge';
import { PdpFooter, SectionDivider } from '../parts/footer';
import { Fact, Logo, PageTitle } from '../parts/header';
import { getPageConfig, getPageConfigKey } from '../rules';
import { FitnessLocationPDP } from './FitnessLocationPDP';
import { useFitnessPdpMerchantFields } from './rules';

export function StudioInfo({ merchant }: MerchantProps) {
  const { displayName, neighborhood, description, logoUrl } = useFitnessPdpMerchantFields(merchant);
  return (
    <Box gap="between-md">
      {logoUrl && <Logo merchant={merchant} />}
      <Box gap="between-2xs">
        <PageTitle text={displayName} />
        <Fact icon="map-pin-fill" text={neighborhood} />
      </Box>
      {description ? <ExtendableText text={description} maxLines={3} size="Md" color={SECONDARY_COLOR} /> : null}
    </Box>
  );
}

export const BenefitsPlaceholder = () => (
  <Box gap="between-sm">
    <SectionHeading title="Your benefits" />
    <PlaceholderCard title="Benefits coming soon" text="Available offers and member perks will appear here." />
  </Box>
);

/** A studio's page while the merchant page's redesign is on. */
export function FitnessPdp({ merchant }: MerchantProps) {
  const config = getPageConfig(getPageConfigKey(merchant));
  return (
    <Box testID="studio-page">
      <Box height="content-6xl" />
      <Box gap="between-2xl" style={pageColumn}>
        <StudioInfo merchant={merchant} />
        <PlaceActions merchant={merchant} />
        <AskConciergeButton merchant={merchant} />
      </Box>
      <SectionDivider />
      <Box gap="between-2xl" style={pageColumn}>
        <BenefitsPlaceholder />
        <FitnessLocationPDP merchantData={merchant} />
      </Box>
      <PdpFooter
        merchant={merchant}
        footerKeys={getFooterDisplayKeys(config)}
        contentMarginStyle={pageColumn}
        pageConfig={config}
      />
    </Box>
  );
}
