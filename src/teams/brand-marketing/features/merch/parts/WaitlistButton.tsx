import { Button } from '@kit/controls/buttons/Button';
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

  return (
    <Button
      content={getLabel()}
      size="large"
      color="contrast"
      isLoading={entry.isLoading}
      offReason={(isListed || request.isLoading) && getLabel()}
      onPress={() => {
        if (productVariantId) void join({ productVariantId });
      }}
    />
  );
}

/** Each variant has a button of its own, so that joining for one size says nothing about another. */
export const WaitlistButton = (props: { productVariantId?: string }) => (
  <VariantWaitlistButton key={props.productVariantId} {...props} />
);
