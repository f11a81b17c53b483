import { BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import { getBenefitPageOpener } from '@app/shared/loyalty/use-record-sheet';
import { TextBlocks } from '@app/teams/platform/features/content/blocks/TextBlocks';
import { useCmsRoute } from '@app/teams/platform/features/content/cms-route';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useTier } from '@core/features/loyalty/use-tier';
import { STATUS_BENEFITS_SCREEN_ID } from '@core/features/placements/screen-ids';
import type { StatusLevelRecord } from '@core/services/content/records';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ZelkTiersBrick } from '@kit/icons/brand-marks';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { Suspense, useState } from 'react';
import { EarnPointsButton } from '../parts/EarnPointsButton';
import { describeThreshold } from '../texts';
import { useBenefitLevels } from '../use-benefit-levels';

const PlacementsSheet = lazyPart(() => import('@app/teams/member-rewards/features/placements/parts/PlacementsSheet'));

function MemberOffers() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <RowGroup>
        <LinkRow
          icon="tag-regular"
          title="Offers near you"
          note="Included with every tier"
          onPress={() => setOpen(true)}
        />
      </RowGroup>
      {isOpen && (
        <Suspense fallback={null}>
          <PlacementsSheet
            title="Offers near you"
            screenId={STATUS_BENEFITS_SCREEN_ID}
            onClosed={() => setOpen(false)}
          />
        </Suspense>
      )}
    </>
  );
}

/** One status benefit: what it is and which tiers include it. */
export default function BenefitDetailScreen({ route }: ScreenProps<'BenefitDetail'>) {
  const { navigateTo } = useZelkNavigation();
  const query = useBenefitLevels();
  const ownLevelId = useTier().ownTier?.id;
  // Whoever was invited to a tier above these levels has the benefits of the highest one, but isn't on it.
  const ownTierName = useLoyaltyUser().loyaltyUser?.currentTierName;

  const benefitOf = ({ benefits }: StatusLevelRecord) => benefits?.find(({ id }) => id === route.params?.benefitId);
  const levels = query.currentData?.filter(benefitOf);
  const benefit = levels?.[0] && benefitOf(levels[0]);
  const openPage = benefit && getBenefitPageOpener(benefit);
  const cta = useCmsRoute(benefit?.sheet?.ctaRoute);
  const isLocked = benefit && !levels?.some(({ id }) => id === ownLevelId);
  return (
    <Page title="Benefit" footer={isLocked && <EarnPointsButton />}>
      {benefit && (
        <Box gap="between-md">
          <BenefitThumbnail url={benefit.icon?.url} />
          <Heading.Lg>{benefit.benefitName}</Heading.Lg>
          <TextBlocks blocks={benefit.sheet?.content} />
          {openPage && <ButtonLink content="Learn more" onPress={openPage} />}
          {cta.open && benefit.sheet?.ctaText && <ButtonLink content={benefit.sheet.ctaText} onPress={cta.open} />}
        </Box>
      )}
      <QueryView
        query={{ ...query, currentData: levels }}
        errorTitle="We couldn’t load this benefit"
        loading={<LoadingRowGroup count={3} />}
        empty={
          <EmptyState
            icon="medal-regular"
            title="We couldn’t find this benefit"
            text="It may no longer be offered."
            action={{ label: 'See all benefits', onPress: () => navigateTo('AllTiers') }}
          />
        }
      >
        {(including) => (
          <RowGroup title="Included with">
            {including.map((level) => (
              <ItemRow
                key={level.id}
                leading={<ZelkTiersBrick tier={level.order} width={28} height={28} />}
                title={level.displayName}
                note={describeThreshold(level)}
                trailing={
                  level.statusName === ownTierName && (
                    <Badge content="Your tier" color="status" size="XS" shape="rounded" />
                  )
                }
              />
            ))}
          </RowGroup>
        )}
      </QueryView>
      {benefit && ownLevelId && <MemberOffers />}
    </Page>
  );
}
