import { useGetLyftBenefitQuery } from '@core/features/rides/link-requests';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { showToast } from '@kit/toasts/show-toast';
import { useClaimLyftBenefit } from './use-claim-benefit';
import { useLyftStatus, useOpenLyftLinking } from './use-lyft-link';

/** A gift from Lyft, which goes to the linked account. A member without one links it first. */
export function RideBenefit({ benefitType }: { benefitType: string }) {
  const { data: benefit } = useGetLyftBenefitQuery(benefitType);
  const { data: link } = useLyftStatus();
  const openLinking = useOpenLyftLinking();
  const { submit, isSubmitting } = useClaimLyftBenefit(benefitType);
  if (benefit?.status !== 'AVAILABLE' && benefit?.status !== 'CLAIMED') return null;
  const { title, description, status } = benefit;

  async function claim() {
    if (!link?.isLinked) return openLinking();
    const outcome = await submit({ title });
    if (outcome.kind === 'accepted') showToast({ title: `${title} is in your Lyft account`, type: 'positive' });
    if (outcome.kind === 'refused') {
      showToast({ title: getErrorMessage(outcome.error, 'We couldn’t claim this benefit.'), type: 'negative' });
    }
  }

  return (
    <RowGroup>
      <ItemRow
        icon="gift-regular"
        title={title}
        note={description}
        trailing={
          status === 'CLAIMED' ? (
            <Badge content="Claimed" size="small" />
          ) : (
            <Button
              content="Claim"
              accessibilityLabel={`Claim ${title}`}
              size="small"
              isLoading={isSubmitting}
              onPress={() => void claim()}
            />
          )
        }
      />
    </RowGroup>
  );
}
