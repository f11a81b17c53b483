/*
 * Shows one benefit of a card, and for a spend boost also its status and a button to turn it on.
 * The screen finds the benefit in the card's list, and that decides whether the boost is queried
 * at all. StartBoostButton reads the same cached boost, so a start or a refetch there also updates
 * the badge, the status line and the footer here.
 */
import { useTask } from '@app/shared/tasks/use-task';
import { useIsCardFrozen } from '@app/shared/wallet/delinquency';
import { legalTerms } from '@core/features/legal-documents/legal-terms';
import type { FilledBenefit } from '@core/features/zelk-card/benefits';
import type { SpendBoostStatus } from '@core/features/zelk-card/types';
import { RedemptionStatus } from '@core/features/zelk-card/vocabulary';
import { isAbortError } from '@core/services/errors/error-checks';
import { openLink } from '@core/services/links/open-link';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { CoreImage } from '@kit/images/CoreImage';
import { Row } from '@kit/layout/Row';
import { ErrorText } from '@kit/screen/ErrorText';
import { Page } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { skipToken } from '@reduxjs/toolkit/query';
import { StyleSheet } from 'react-native';
import { useGetSpendBoostQuery, useStartSpendBoostMutation } from '../requests';
import { SpendBoostStatusLine } from '../SpendBoostStatusLine';
import { useCardBenefits } from '../use-benefits';

/**
 * Looks the status up among the key names of RedemptionStatus, not its values, so the two have to
 * be spelled alike.
 */
const isRunning = ({ status = '' }: SpendBoostStatus) => status in RedemptionStatus;

/**
 * Needs a redemption to be left: 2 used of 3 can start, 3 of 3 can't. If both counts are missing,
 * 0 < 0 is false and no button appears.
 */
const canStart = (boost: SpendBoostStatus) =>
  !isRunning(boost) && (boost.redemptionsUsedThisPeriod ?? 0) < (boost.maxRedemptionsPerPeriod ?? 0);

function StartBoostButton({ cardId }: { cardId: string }) {
  const [startBoost] = useStartSpendBoostMutation();
  // Same argument as the screen's query, hence the same cache entry; it is needed here for its
  // refetch.
  const boost = useGetSpendBoostQuery({ cardId });
  const isFrozen = useIsCardFrozen(cardId);
  const starting = useTask('We couldn’t turn on your boost. Please try again.');

  async function start() {
    // The mutation hands back its error instead of rejecting, so a real failure has to be thrown
    // below for the task to show its message.
    const { error } = await startBoost({ cardId });
    // An aborted request ends quietly, with neither an error nor a toast.
    if (isAbortError(error)) return;
    // If only the response was lost, the boost runs.
    if (error && !isRunning((await boost.refetch()).data ?? {})) throw error;
    // Also reached after an error, if the refetch finds the boost running.
    showToast({ title: 'Your boost is on for the next 30 days', type: 'positive' });
  }
  return (
    <>
      <ErrorText isTriedAgain={starting.isRunning}>{starting.error}</ErrorText>
      <Button
        content="Turn on boost"
        size="large"
        behavior="fill"
        // Its days would pass all the same.
        offReason={isFrozen && 'Your card can’t earn points while it’s frozen'}
        isLoading={starting.isRunning}
        onPress={() => void starting.run(start)}
      />
    </>
  );
}

/**
 * A benefit without details falls back to its text as the one paragraph. Paragraphs are their own
 * keys, so they should differ within a benefit.
 */
const Description = ({
  benefit: { imageUrl, title, text, details = [text] },
  badge,
}: {
  benefit: FilledBenefit;
  badge?: string;
}) => (
  <Box gap="between-md">
    {imageUrl && (
      <Box aria-hidden bg="element/background/container" radius="radius-lg" mb="between-sm" style={styles.picture}>
        <CoreImage source={{ uri: imageUrl }} style={StyleSheet.absoluteFill} />
      </Box>
    )}
    <Heading.Lg>{title}</Heading.Lg>
    {badge && (
      <Row>
        <Badge content={badge} leftIcon="check-circle-regular" />
      </Row>
    )}
    {details.map((paragraph) => (
      <Secondary.Md key={paragraph}>{paragraph}</Secondary.Md>
    ))}
  </Box>
);

export default function CardBenefitScreen({ route }: ScreenProps<'CardBenefitScreen'>) {
  const { cardId, benefitId } = route.params;
  const query = useCardBenefits(cardId);
  // Undefined while the list loads and when the card doesn't have this benefit; QueryView keeps
  // the two apart by showing its loading state first.
  const benefit = query.currentData?.find(({ id }) => id === benefitId);
  // Skipped until the benefit is known to be a spend boost, then read afresh on each mount, since
  // a cached status or count may be out of date.
  const boost = useGetSpendBoostQuery(benefit?.isSpendBoost ? { cardId } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
  const isBoosted = boost.currentData?.status === RedemptionStatus.ACTIVE;
  // Used twice: for a card with no benefits, and for a list that lacks this one.
  const gone = (
    <EmptyState icon="gift-regular" title="This benefit isn’t available" text="It’s not included with your card." />
  );
  return (
    <Page
      title="Card benefit"
      testID="card-benefit"
      footer={boost.currentData && canStart(boost.currentData) && <StartBoostButton cardId={cardId} />}
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load this benefit"
        loading={<Skeleton height={200} borderRadius={16} />}
        empty={gone}
      >
        {() => (benefit ? <Description benefit={benefit} badge={isBoosted ? 'On now' : benefit.redeemedText} /> : gone)}
      </QueryView>
      {benefit?.isSpendBoost && (
        <QueryView query={boost} errorTitle="We couldn’t load your boosts" loading={<Skeleton height={48} />}>
          {(status) => <SpendBoostStatusLine {...status} />}
        </QueryView>
      )}
      {benefit && (
        <Row>
          <ButtonLink
            size="small"
            content="Benefit terms"
            onPress={() => void openLink(legalTerms.RewardsAndBenefits)}
          />
        </Row>
      )}
    </Page>
  );
}

/**
 * The image fills its box absolutely and gives it no height, so the ratio must: a width of 350
 * makes it 200 high, like the loading skeleton. The hidden overflow clips the image to the rounded
 * corners.
 */
const styles = StyleSheet.create({ picture: { aspectRatio: 7 / 4, overflow: 'hidden' } });
