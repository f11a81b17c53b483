import { TextBlocks } from '@app/teams/platform/features/content/blocks/TextBlocks';
import {
  TransferPartnerScreens,
  TransferPartnersTrackingEvents,
} from '@core/constants/analytics-events/transfer-partner-events';
import {
  useInvalidateStatusMatchDetailsMutation,
  useLazyGetStatusMatchDetailsQuery,
  useRequestStatusMatchMutation,
} from '@core/features/status-match/requests';
import type { StatusMatchOption, StatusMatchVariant } from '@core/features/status-match/types';
import type { PartnerContent } from '@core/features/transfer-partners/types';
import { useErrorHandler } from '@core/services/errors/use-error-handler';
import { format } from '@core/services/errors/zelk-error';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { isPlainRefusal } from '@core/services/submission/outcome';
import { replaceTemplateVariables } from '@core/services/text/template-variables';
import { Button } from '@kit/controls/buttons/Button';
import { SwipableButton } from '@kit/controls/buttons/SwipableButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LoadingRowGroup } from '@kit/screen/loading';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { PartnerAccount } from '../../transfer-partners/parts/PartnerAccount';
import { PartnerLoader } from '../../transfer-partners/parts/PartnerLoader';
import { TermsCheckbox } from '../../transfer-partners/parts/TermsCheckbox';
import { TransferForm } from '../../transfer-partners/parts/TransferForm';
import { isMatchHeld } from '../rules';
import { statusMatchStrings as strings } from '../texts';
import { useStatusMatch } from '../use-status-match';

interface Offer {
  option: StatusMatchOption;
  variant: StatusMatchVariant;
}

function RequestForm({ partner, option, variant, onSent }: Offer & { partner: PartnerContent; onSent: () => void }) {
  const [requestMatch, { isLoading }] = useRequestStatusMatchMutation();
  const [getDetails] = useLazyGetStatusMatchDetailsQuery();
  const { handleError } = useErrorHandler();
  const { navigation } = useZelkNavigation();
  const [hasAgreed, setAgreed] = useState(false);
  const [failure, setFailure] = useState<string>();
  const [isSent, setSent] = useState(false);
  // The confirmation takes this screen's place, so whoever has left sees it when they are back.
  const isFocused = useIsFocused();
  const finish = useEffectEvent(onSent);
  useEffect(() => {
    if (isSent && isFocused) finish();
  }, [isSent, isFocused]);

  /** Whether a request that failed arrived all the same, and only its response was lost. */
  async function hasArrived(error: unknown) {
    const { status, code } = format(error);
    if (isPlainRefusal(status, code)) return false;
    const { data } = await getDetails();
    const details = data?.statusMatchDetails.find(({ lpId }) => lpId === option.lpId);
    return details?.partnerTier === option.partnerTier && isMatchHeld(details);
  }

  async function request() {
    setFailure(undefined);
    const { data, error } = await requestMatch({ lpId: option.lpId, configID: option.configID });
    if (error ? await hasArrived(error) : data?.status !== 'FAILED') {
      setSent(true);
      return true;
    }
    const errorMessage = error ? strings.REQUEST_ERROR : strings.ACTIVATION_ERROR;
    setFailure(errorMessage);
    handleError({
      error: error ?? new Error('The partner declined the match'),
      trackingCode: error
        ? TransferPartnersTrackingEvents.STATUS_MATCH_DIRECT_ERROR
        : TransferPartnersTrackingEvents.EXECUTE_STATUS_MATCH_ERROR,
      trackingScreen: TransferPartnerScreens.STATUS_MATCH_PAGE,
      additionalMetadata: { lpId: option.lpId },
      errorMessage,
      // The member may have left while the request ran.
      shouldShowToast: !navigation.isFocused(),
    });
    return false;
  }

  return (
    <Page
      heading={`Request ${variant.statusMatchName}`}
      description={`We’ll ask ${partner.shortName} to add the status to this account.`}
      footer={
        <>
          <ErrorText>{failure}</ErrorText>
          {hasAgreed ? (
            <SwipableButton
              label={isLoading ? strings.REQUESTING_STATUS_MATCH : strings.SWIPE_TO_ACTIVATE}
              testID="swipe-thumb"
              onSwipe={(complete) => void request().then(complete)}
            />
          ) : (
            <Button content={strings.ACTIVATE} size="large" behavior="fill" offReason="Agree to the terms first" />
          )}
        </>
      }
    >
      <PartnerAccount partner={partner} />
      <Box gap="between-2xs">
        <SectionHeading title="Terms" />
        <TextBlocks blocks={partner.statusMatch?.terms ?? []} />
        <TermsCheckbox
          label="I agree to the status match terms"
          isChecked={hasAgreed}
          isDisabled={isLoading}
          onChange={setAgreed}
        />
      </Box>
    </Page>
  );
}

function MatchForm({ partner, partnerTier }: { partner: PartnerContent; partnerTier?: string }) {
  const { navigation } = useZelkNavigation();
  const match = useStatusMatch(partner.lpid, partnerTier);
  const [refresh, { isLoading: isRefreshing }] = useInvalidateStatusMatchDetailsMutation();
  const recordId = partner.id;
  // Kept once found: a sent request ends the eligibility before this screen has moved on.
  const [offer, setOffer] = useState<Offer>();
  const isChosen = match.option?.partnerTier === (partnerTier ?? match.option?.partnerTier);
  if (!offer && match.nextStep === 'activate' && isChosen && !match.isHeld && match.option && match.variant) {
    setOffer({ option: match.option, variant: match.variant });
  }

  if (!offer && match.error) {
    return (
      <Page title="Status match">
        <ErrorState
          title="We couldn’t check your eligibility"
          onRetry={() => refresh()}
          isRetrying={isRefreshing}
          error={match.error}
        />
      </Page>
    );
  }
  if (!offer) {
    const isLoading = match.programs.isFetching || match.nextStep === 'loading';
    const needsAccount = !isLoading && match.nextStep === 'fix-account';
    return (
      <Page title="Status match">
        {isLoading && <LoadingRowGroup />}
        {/* Says what is wrong with the account, also that it couldn't be loaded. */}
        {needsAccount && <PartnerAccount partner={partner} />}
        {!isLoading && !needsAccount && (
          <QueryView query={match.programs} errorTitle="We couldn’t load this status match">
            {() => (
              <EmptyState
                icon="star-regular"
                title={strings.BENEFIT_UNAVAILABLE}
                action={{ label: 'See details', onPress: () => navigation.replace('StatusMatchPage', { recordId }) }}
              />
            )}
          </QueryView>
        )}
      </Page>
    );
  }

  const { option, variant } = offer;
  const confirmationText = replaceTemplateVariables(variant.confirmationText, variant.dynamicValues ?? {}) ?? '';
  const finish = () => navigation.replace('StatusMatchSuccess', { recordId, confirmationText });
  if (!variant.isTransferRequired) {
    return <RequestForm {...offer} partner={partner} onSent={finish} />;
  }

  const minimum = partner.statusMatch?.minimumTransferAmount ?? 0;
  const statusMatch = { name: variant.statusMatchName, configID: option.configID, minimum };
  return <TransferForm partner={partner} statusMatch={statusMatch} onComplete={finish} />;
}

export default function StatusMatchFormScreen({ route }: ScreenProps<'StatusMatchForm'>) {
  const { recordId, partnerTier } = route.params;
  return (
    <PartnerLoader recordId={recordId}>
      {/* A link may change the tier of an open form. */}
      {(partner) => <MatchForm key={partnerTier} partner={partner} partnerTier={partnerTier} />}
    </PartnerLoader>
  );
}
