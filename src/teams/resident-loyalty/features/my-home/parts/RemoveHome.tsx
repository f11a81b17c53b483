import { QuestionSheet } from '@app/teams/residential-properties/features/add-home/parts/QuestionSheet';
import { useAppDispatch } from '@core/features/store/hooks';
import { disconnectUnit } from '@core/features/unit-connection/actions';
import { selectIsConnectingToUnit } from '@core/features/unit-connection/state';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { useState } from 'react';
import { useSelector } from 'react-redux';

export function RemoveHome({ address = 'This home' }: { address?: string }) {
  const dispatch = useAppDispatch();
  const isBusy = useSelector(selectIsConnectingToUnit);
  const [question, setQuestion] = useState<{ error?: string }>();

  async function remove() {
    const result = await dispatch(disconnectUnit());
    if (disconnectUnit.rejected.match(result)) {
      setQuestion({ error: getErrorMessage(result.payload, 'We couldn’t remove this home. Please try again.') });
    }
  }

  return (
    <>
      <Button content="Remove this home" treatment="ghost" behavior="fill" onPress={() => setQuestion({})} />
      <QuestionSheet
        show={question !== undefined}
        title="Remove this home?"
        text={`${address} will be removed from your account, and autopay for it will stop. Payments in progress aren’t affected.`}
        confirmLabel="Remove"
        isBusy={isBusy}
        error={question?.error}
        onConfirm={() => void remove()}
        onClose={() => setQuestion(undefined)}
      />
    </>
  );
}
