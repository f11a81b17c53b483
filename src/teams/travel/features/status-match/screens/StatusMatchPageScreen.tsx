import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { InfoModal } from '@app/teams/platform/features/content/sheet/InfoModal';
import {
  TransferPartnerScreens,
  TransferPartnersTrackingEvents,
} from '@core/constants/analytics-events/transfer-partner-events';
import { useStatusMatchPrograms } from '@core/features/status-match/content';
import { useInvalidateStatusMatchDetailsMutation } from '@core/features/status-match/requests';
import { type StatusMatchVariant, USERVIEW, type UserView } from '@core/features/status-match/types';
import { transferPartnerLpIds } from '@core/features/transfer-partners/ids';
import { useGetTransferPartnersQuery } from '@core/features/transfer-partners/requests';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useEventTracking } from '@core/services/analytics/use-event-tracking';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { goToAppStore } from '@core/services/links/app-store';
import { openLink } from '@core/services/links/open-link';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { Radio } from '@kit/controls/selection/Radio';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { useThemeType } from '@kit/theme/use-theme-type';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { openLoyaltyEnrollmentSheet } from '../../transfer-partners/linking-sheets';
import { LinkingSheets } from '../../transfer-partners/parts/LinkingSheets';
import { TransferNotices } from '../../transfer-partners/parts/notices';
import { PartnerIcon } from '../../transfer-partners/parts/PartnerIcon';
import { PartnerLoader } from '../../transfer-partners/parts/PartnerLoader';
import { DebugButton } from '../parts/DebugButton';
import { StatusMatchTransferPartnersCarousel } from '../parts/Marquee';
import { MatchHeader } from '../parts/MatchHeader';
import { ActivationSteps, BenefitsBlock, PendingBanner } from '../parts/page-parts';
import type { NextStep } from '../rules';
import { statusMatchStrings as strings } from '../texts';
import { type StatusMatch, useStatusMatch } from '../use-status-match';

const TITLE = 'Status match';

const requirementOf = (variant?: StatusMatchVariant) =>
  variant && (variant.isTransferRequired ? 'With a points transfer' : 'No transfer needed');

/** Reports what the member is eligible for, or that they were sent to a partner without a match. */
function useMatchTracking(lpId: string, { options, programs, program }: StatusMatch) {
  const { trackObjectView } = useEventTracking();
  const { handleSoftError } = useErrorHandler();
  const screen = TransferPartnerScreens.STATUS_MATCH_PAGE;
  const eligibleTiers = options?.map(({ partnerTier }) => partnerTier).join();
  const hasNoMatch = programs.currentData !== undefined && !program;

  useEffect(() => {
    if (eligibleTiers === undefined) return;
    const metadata = { lpId, isEligible: eligibleTiers !== '', eligibleTiers, screen };
    void trackObjectView({
      code: TransferPartnersTrackingEvents.STATUS_MATCH_ELIGIBILITY_DETAILS,
      objectType: 'TILE',
      metadata,
    });
  }, [lpId, eligibleTiers, trackObjectView]);

  useEffect(() => {
    if (!hasNoMatch) return;
    handleSoftError({
      trackingCode: TransferPartnersTrackingEvents.STATUS_MATCH_NON_TRANSFER_PARTNER_ERROR,
      trackingScreen: screen,
      additionalMetadata: { lpId },
      shouldShowToast: false,
    });
  }, [lpId, hasNoMatch, handleSoftError]);
}

function MatchAction({ partner, match }: { partner: PartnerContent; match: StatusMatch }) {
  const { navigateTo } = useZelkNavigation();
  const { trackObjectView } = useEventTracking();
  const { view, nextStep, variant, details, option } = match;
  const { id: recordId, lpid: lpId } = partner;

  useEffect(() => {
    if (nextStep === 'loading') return;
    const metadata = { lpId, view, nextStep, screen: TransferPartnerScreens.STATUS_MATCH_PAGE };
    void trackObjectView({ code: TransferPartnersTrackingEvents.STATUS_MATCH_CTA_VIEW, objectType: 'TILE', metadata });
  }, [lpId, view, nextStep, trackObjectView]);

  const steps: Record<NextStep, MainButtonProps> = {
    'log-in': { content: strings.LOG_IN_TO_ACTIVATE, onPress: askToSignIn },
    loading: { content: strings.ACTIVATE, isLoading: !match.error, offReason: match.error && 'Try again to activate' },
    expired: { content: strings.BENEFIT_EXPIRED, offReason: strings.BENEFIT_EXPIRED },
    unavailable: { content: strings.BENEFIT_UNAVAILABLE, offReason: strings.BENEFIT_UNAVAILABLE },
    update: { content: strings.UPDATE_APP_TO_ACTIVATE, onPress: () => void goToAppStore() },
    link: { content: strings.LINK_ACCOUNT_TO_ACTIVATE, onPress: openLoyaltyEnrollmentSheet },
    'fix-account': {
      content: 'Review your linked account',
      onPress: () => navigateTo('TransferPartner', { recordId }),
    },
    activate: {
      content: strings.ACTIVATE_FOR_COMPLIMENTARY_STATUS,
      onPress: () => navigateTo('StatusMatchForm', { recordId, partnerTier: option?.partnerTier }),
    },
  };

  function getAction(): MainButtonProps {
    if (view === USERVIEW.SUCCESS) {
      const isAccor = lpId === transferPartnerLpIds.ACCOR;
      const content = isAccor ? strings.TRANSFER_ADDITIONAL_POINTS_TO_ALL : variant?.statusMatchCtaActive;
      return { content: content ?? 'Transfer points', onPress: () => navigateTo('TransferPoints', { recordId }) };
    }
    if (view !== USERVIEW.REQUESTED) return steps[nextStep];
    const activationUrl = details?.activationUrl;
    if (activationUrl) return { content: strings.COMPLETE_ACTIVATION, onPress: () => void openLink(activationUrl) };
    const pending = variant?.statusMatchCtaPending ?? strings.ACTIVATION_LINK_PENDING;
    return { content: pending, offReason: pending };
  }

  return <Button {...getAction()} size="large" behavior="fill" />;
}

function PartnerMatch({ partner }: { partner: PartnerContent }) {
  const [chosenTier, setChosenTier] = useState<string>();
  const [isExplaining, setExplaining] = useState(false);
  const [refresh, { isLoading: isRefreshing }] = useInvalidateStatusMatchDetailsMutation();
  const [previewedView, setPreviewedView] = useState<UserView>();
  const match = useStatusMatch(partner.lpid, chosenTier, previewedView);
  useMatchTracking(partner.lpid, match);
  const { program, variant, view, options = [] } = match;
  const splashModal = partner.statusMatch?.splashModal;

  if (!program || !variant) {
    return (
      <Page title={TITLE}>
        <QueryView query={match.programs} errorTitle="We couldn’t load this status match">
          {() => <EmptyState icon="star-regular" title={`${partner.shortName} doesn’t offer a status match`} />}
        </QueryView>
      </Page>
    );
  }

  return (
    <Page
      title={TITLE}
      action={
        splashModal && (
          <ButtonIcon
            icon="info-regular"
            size="medium"
            treatment="ghost"
            accessibilityLabel="How status match works"
            onPress={() => setExplaining(true)}
          />
        )
      }
      onRefresh={match.nextStep === 'log-in' ? undefined : () => refresh()}
      footer={<MatchAction partner={partner} match={match} />}
    >
      <TransferNotices partner={partner} />
      <MatchHeader key={view} match={match} variant={variant} />
      {match.error && (
        <ErrorState
          title="We couldn’t check your eligibility"
          onRetry={() => refresh()}
          isRetrying={isRefreshing}
          error={match.error}
        />
      )}
      {view === USERVIEW.REQUESTED && <PendingBanner />}
      {view === USERVIEW.REQUESTED &&
        variant.statusMatchTilesPending?.map(({ id, title, description }) => (
          <ItemRow key={id} title={title ?? ''} note={description} />
        ))}
      {options.length > 1 && !match.isHeld && (
        <RowGroup title={strings.SELECT_STATUS_MATCH}>
          <View role="radiogroup" aria-label={strings.SELECT_STATUS_MATCH}>
            <Rows>
              {options.map(({ partnerTier }) => (
                <ItemRow
                  key={partnerTier}
                  title={`${partner.shortName} ${partnerTier}`}
                  note={requirementOf(program.variants.find((it) => it.partnerTier === partnerTier))}
                  trailing={<Radio isSelected={partnerTier === match.option?.partnerTier} />}
                  onPress={() => setChosenTier(partnerTier)}
                />
              ))}
            </Rows>
          </View>
        </RowGroup>
      )}
      {view === USERVIEW.PRE_ACTIVATION && (
        <ActivationSteps items={program.steps.map((step) => ({ ...step, title: match.fill(step.title) ?? '' }))} />
      )}
      {variant.content?.map((block) =>
        block._modelApiKey === 'benefits_block' ? (
          <BenefitsBlock key={block.id} {...block} />
        ) : (
          <Markdown key={block.id}>{match.fill(block.text)}</Markdown>
        ),
      )}
      {splashModal && <InfoModal {...splashModal} show={isExplaining} close={() => setExplaining(false)} />}
      <LinkingSheets partner={partner} />
      {__DEV__ && <DebugButton view={previewedView} onChange={setPreviewedView} />}
    </Page>
  );
}

function AllMatches() {
  const { navigateTo } = useZelkNavigation();
  const programs = useStatusMatchPrograms();
  const partners = useGetTransferPartnersQuery();
  const errorTitle = 'We couldn’t load status matches';
  const isDark = useThemeType() === 'dark';
  const logos = (partners.currentData ?? []).flatMap(({ id, logo, logoDark }) => {
    const picture = (isDark && logoDark) || logo;
    return picture ? [{ id, url: picture.url }] : [];
  });
  return (
    <Page heading={TITLE} description="Your Zelk status can unlock elite status with select transfer partners.">
      <StatusMatchTransferPartnersCarousel logos={logos} />
      <QueryView query={partners} errorTitle={errorTitle}>
        {(allPartners) => (
          <QueryView
            query={programs}
            errorTitle={errorTitle}
            empty={<EmptyState icon="star-regular" title="No status matches right now" text="Check back soon." />}
          >
            {(allPrograms) => (
              <RowGroup title="Partner programs">
                {allPartners.map((partner) => {
                  const variant = allPrograms.find(({ lpid }) => lpid === partner.lpid)?.variants[0];
                  return (
                    variant && (
                      <LinkRow
                        key={partner.id}
                        leading={<PartnerIcon partner={partner} />}
                        title={variant.statusMatchName}
                        note={requirementOf(variant)}
                        onPress={() => navigateTo('StatusMatchPage', { recordId: partner.id })}
                      />
                    )
                  );
                })}
              </RowGroup>
            )}
          </QueryView>
        )}
      </QueryView>
    </Page>
  );
}

export default function StatusMatchPageScreen({ route }: ScreenProps<'StatusMatchPage'>) {
  const recordId = route.params?.recordId;
  if (!recordId) return <AllMatches />;
  return (
    <PartnerLoader recordId={recordId} isOpenToGuests>
      {(partner) => <PartnerMatch partner={partner} />}
    </PartnerLoader>
  );
}
