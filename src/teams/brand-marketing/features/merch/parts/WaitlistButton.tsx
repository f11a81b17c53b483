import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { showErrorBanner } from '@kit/toasts/banners';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { useGetWaitlistEntryQuery, useJoinWaitlistMutation } from '../requests';

function VariantWaitlistButton({ productVariantId = '' }: { productVariantId?: string }) {
  const entry = useGetWaitlistEntryQuery(productVariantId, { skip: !productVariantId });
  const [join, request] = useJoinWaitlistMutation();
  const isListed = entry.data?.status === 'ACTIVE' || request.isSuccess;

  function getLabel() {
    if (isListed) return 'On waitlist';
    if (request.isLoading) return 'Joining…';
    return request.isError ? 'Try again' : 'Notify me';
  }

  function getOutcome() {
    if (request.isError) return 'You’re not on the waitlist yet. Try again.';
    return request.isSuccess ? getLabel() : undefined;
  }

  async function press() {
    if (!productVariantId) return;
    const { error } = await join({ productVariantId });
    // The label tells that it failed; only the service knows why.
    const reason = getErrorMessage(error);
    if (reason) showErrorBanner(reason);
  }

  return (
    <>
      <SpokenMessage text={getOutcome()} />
      <Button
        content={getLabel()}
        size="large"
        color="contrast"
        isLoading={entry.isLoading}
        offReason={(isListed || request.isLoading) && getLabel()}
        onPress={() => void press()}
      />
    </>
  );
}

/** Each variant has a button of its own, so that joining for one size says nothing about another. */
export const WaitlistButton = (props: { productVariantId?: string }) => (
  <VariantWaitlistButton key={props.productVariantId} {...props} />
);
