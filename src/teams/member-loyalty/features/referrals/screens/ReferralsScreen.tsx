/*
 * Shows a member's referral page: the stamp, their progress, the friends who joined, offers for
 * cardholders and some links, with the invite button in the footer. The loyalty record drives most
 * of it. When a loaded record has no code, the screen requests one, passes it straight to the
 * button and reloads the record to pick up the rest. The friends and the offers come from requests
 * of their own, so each section can load or fail by itself.
 */
import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import { externalLinks } from '@core/features/legal-documents/external-links';
import { useLoyaltyUser } from '@core/features/loyalty/requests';
import { useContentQuery } from '@core/services/content/use-content-query';
import { formatPoints } from '@core/services/format/amounts';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { pluralizeUnit } from '@core/services/text/words';
import { formatCalendarDate, toPastDay } from '@core/services/time/calendar-date';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ProgressBar } from '@kit/controls/steppers/ProgressBar';
import { HeldBack } from '@kit/screen/loading';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { QueryView } from '@kit/screen/QueryView';
import { AmountRow, ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { showToast } from '@kit/toasts/show-toast';
import { useTextColumn } from '@kit/typography/use-text-column';
import { copyText } from '@platform/clipboard';
import { useEffect } from 'react';
import { useReferrals } from '../hooks';
import { FullWidthBanner } from '../parts/FullWidthBanner';
import { ReferralInviteButton } from '../parts/ReferralInviteButton';
import { ZelkStampWidget } from '../parts/ZelkStamp';
import {
  REFERRAL_CONTENT_QUERY,
  useGetEligibleOffersQuery,
  useGetOrCreateReferralCodeQuery,
  useGetReferralsQuery,
} from '../requests';

/**
 * Both outcomes end in a toast, so the caller can ignore the promise.
 */
const copyLink = (link: string) =>
  copyText(link).then(
    () => showToast({ title: 'Link copied', type: 'positive' }),
    () => showToast({ title: 'We couldn’t copy your link', type: 'negative' }),
  );

export default function ReferralsScreen() {
  const { navigateTo } = useZelkNavigation();
  const { loyaltyUser, loadingLoyaltyUser, hasLoyaltyUserBasicError, loyaltyUserError, refetch } = useLoyaltyUser();
  // An empty code here means either that the record is still loading or that it has none. The
  // check on loyaltyUser further down tells the two apart.
  const { referralCode, referralLink, isSuspendedCode } = useReferrals();
  const content = useContentQuery(REFERRAL_CONTENT_QUERY).data?.referralContentV2;
  // As often as the loyalty record, whose totals stand over this list.
  const referrals = useGetReferralsQuery(undefined, { refetchOnMountOrArgChange: 30, refetchOnFocus: true });
  // The offers are an extra. If they fail to load, the list stays empty and the section is left
  // out without an error.
  const offersQuery = useGetEligibleOffersQuery();
  const offers = offersQuery.currentData?.offers ?? [];
  // What is above would push them away from under the finger.
  const areLinksWaiting = useBriefWait(loadingLoyaltyUser || referrals.isLoading || offersQuery.isLoading);

  // A member gets their code on their first visit. The loyalty record has it a little later.
  const hasNoCode = loyaltyUser !== undefined && referralCode === '' && !isSuspendedCode;
  // Sent only once the record is loaded, has no code and isn't suspended. When the record later
  // carries the code, hasNoCode turns false and the request is skipped again.
  const codeQuery = useGetOrCreateReferralCodeQuery(undefined, { skip: !hasNoCode });
  const newCode = codeQuery.currentData?.code;
  // Reloads the record after a code arrives, because the link comes from the record and not from
  // this answer. If the record still has no code, newCode stays the same, so its value doesn't
  // start another reload.
  useEffect(() => {
    if (newCode) void refetch();
  }, [newCode, refetch]);

  // Copying needs the link itself, so that button waits for the record, while the invite button
  // can already share a new code on its own.
  const footer = (
    <>
      <ReferralInviteButton
        ctaText={content?.ctaText ?? 'Invite friends'}
        newCode={newCode}
        isCreatingCode={codeQuery.isFetching}
      />
      {referralCode && referralLink && !isSuspendedCode ? (
        <Button content="Copy link" treatment="ghost" behavior="fill" onPress={() => void copyLink(referralLink)} />
      ) : null}
    </>
  );
  // Pulling to refresh reloads the code request only while it is in use, as RTK Query throws when
  // a query that was never started is refetched. The error about the invite link appears only
  // without a record, so a failed refresh doesn't cover what is already shown. In the list, a
  // friend with 0 points reads as Pending, and one without a joining date has no note.
  return (
    <PageFrame title="Refer a friend" footer={footer}>
      <FullWidthBanner variant="referrals" />
      <PageContent onRefresh={() => Promise.all([refetch(), referrals.refetch(), hasNoCode && codeQuery.refetch()])}>
        <ZelkStampWidget title={content?.title} description={content?.description} />
        {loyaltyUser?.referral && <Progress />}
        {!loyaltyUser && hasLoyaltyUserBasicError && (
          <ErrorState title="We couldn’t load your invite link" onRetry={refetch} error={loyaltyUserError} />
        )}
        <QueryView
          query={referrals}
          errorTitle="We couldn’t load your referrals"
          empty={
            <EmptyState
              icon="user-plus-regular"
              title="No referrals yet"
              text="Friends who join with your link will show up here."
            />
          }
        >
          {(friends) => (
            <RowGroup title="Your referrals">
              <ProgressiveRows>
                {friends.map(({ id, name, joinedAt, pointsEarned }) => (
                  <AmountRow
                    key={id}
                    icon="user-regular"
                    title={name}
                    note={joinedAt && `Joined ${formatCalendarDate(toPastDay(joinedAt), 'MMM D, YYYY')}`}
                    amount={pointsEarned ? `+${formatPoints(pointsEarned)} pts` : 'Pending'}
                  />
                ))}
              </ProgressiveRows>
            </RowGroup>
          )}
        </QueryView>
        {offers.length > 0 && (
          <RowGroup title="For cardholders">
            {offers.map(({ id, title, description }) => (
              <ItemRow key={id} icon="credit-card-regular" title={title} note={description} />
            ))}
          </RowGroup>
        )}
        <HeldBack isWaiting={areLinksWaiting} gap="between-xl">
          <RowGroup>
            <LinkRow icon="headset-regular" title="Get help with referrals" onPress={() => navigateTo('Support')} />
          </RowGroup>
          <ButtonLink
            content="Referral terms"
            role="link"
            size="small"
            onPress={() => void openLink(externalLinks.Legal.ReferralTerms)}
          />
        </HeldBack>
      </PageContent>
    </PageFrame>
  );
}

/**
 * Mounted only when the record has a referral part. It takes its numbers from the store through
 * useReferrals, where missing ones are 0.
 */
function Progress() {
  const { overallReferralCount, totalPointsEarned, referralInterval, referralIntervalProgress } = useReferrals();
  const column = useTextColumn();
  // With an interval of 5 and a progress of 3, the bar stands at 0.6 and the text says 2 more. An
  // interval of 0 hides this part, which also avoids dividing by zero.
  return (
    <Card layout="dense" shadowMode="xSmallBottom">
      <Box gap="between-md">
        <Box flexDirection="row" flexWrap="wrap" gap="between-md">
          <Box style={column}>
            <Strong.Lg tabular>{formatPoints(totalPointsEarned)}</Strong.Lg>
            <Secondary.Xs>Points earned</Secondary.Xs>
          </Box>
          <Box style={column}>
            <Strong.Lg tabular>{overallReferralCount}</Strong.Lg>
            <Secondary.Xs>
              {pluralizeUnit({ count: overallReferralCount, singularUnitName: 'Completed referral' })}
            </Secondary.Xs>
          </Box>
        </Box>
        {referralInterval > 0 && (
          <Box gap="between-xs">
            <ProgressBar
              progress={referralIntervalProgress / referralInterval}
              accessibilityLabel="Progress to your next bonus"
            />
            <Secondary.Xs>{referralInterval - referralIntervalProgress} more to your next bonus</Secondary.Xs>
          </Box>
        )}
      </Box>
    </Card>
  );
}
