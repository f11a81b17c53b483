import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { pageColumn } from '@kit/screen/page-layout';
import { Box } from '@kit/styles/Box';
import type { PdpVariant } from '../rules';
import { SectionDivider } from './footer';
import { LOGO_SIZE, useHeroSize } from './header';

const HeroImageSkeleton = ({ variant }: { variant: PdpVariant }) => (
  <Box alignItems="center">
    <Skeleton {...useHeroSize(variant)} borderRadius={0} />
  </Box>
);

const HeaderContentSkeleton = () => (
  <Box gap="between-md" pt="padding-4xl" style={pageColumn}>
    <Box flexDirection="row" alignItems="center" gap="between-md">
      <Skeleton width={LOGO_SIZE} height={LOGO_SIZE} borderRadius={10} />
      <Skeleton width="55%" height={24} />
    </Box>
    <Skeleton width="70%" />
    <Skeleton height={48} />
  </Box>
);

const BodySectionSkeleton = () => (
  <>
    <SectionDivider />
    <Box gap="between-sm" style={pageColumn}>
      <Box flexDirection="row" alignItems="center" gap="between-sm">
        <Skeleton width={16} />
        <Skeleton width={80} height={20} />
      </Box>
      <Skeleton width="90%" />
      <Skeleton width="75%" />
    </Box>
  </>
);

export const MerchantPdpSkeleton = ({
  hasHeroImage,
  variant = 'screen',
}: {
  hasHeroImage: boolean;
  variant?: PdpVariant;
}) => (
  <Box accessible role="progressbar" aria-label="Loading">
    {hasHeroImage ? <HeroImageSkeleton variant={variant} /> : <Box height="content-4xl" />}
    <HeaderContentSkeleton />
    <BodySectionSkeleton />
    <BodySectionSkeleton />
  </Box>
);
