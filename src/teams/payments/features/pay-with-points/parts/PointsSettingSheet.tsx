import { PointsField } from '@app/shared/loyalty/PointsField';
import { useTask } from '@app/shared/tasks/use-task';
import { useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useAvailablePoints } from '@core/features/loyalty/requests';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { RetryButton } from '@kit/controls/buttons/RetryButton';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import type { SheetController } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { pointsError } from '../rules';
import { useRentCreditConversion } from '../use-housing-pay-with-points';
import type { PointsChoice, PointsSaveResult } from '../use-points-settings';

interface Props {
  sheet: SheetController;
  description: string;
  /** The number of points that is set now. */
  saved: number;
  /** In dollars, where each payment is the same. */
  paymentAmount?: number;
  onSave: (choice: PointsChoice) => Promise<PointsSaveResult>;
}

function PointsForm({ sheet, description, saved, paymentAmount, onSave }: Props) {
  const [points, setPoints] = useState(saved);
  const [failure, setFailure] = useState<string>();
  const { isRunning: isSaving, run } = useTask('We couldn’t save your points. Please try again.');
  const tellWhoeverLeft = useRefusalNotice();
  const availablePoints = useAvailablePoints() ?? Number.POSITIVE_INFINITY;
  const { pointsValue: cashValue, isFetching: isPricing, retry } = useRentCreditConversion(0, points);
  // Until they are priced, they may be worth more than the payment.
  const retryPrice = paymentAmount === undefined ? undefined : retry;
  const error = pointsError({ points, availablePoints, cashValue, paymentAmount: paymentAmount ?? cashValue });

  function describeValue() {
    if (retryPrice) return 'We couldn’t work out what they’re worth.';
    return cashValue > 0 ? `${toCurrencyString(cashValue)} off each payment` : '';
  }

  async function save() {
    const result = await onSave({ strategy: points > 0 ? 'FIXED_AMOUNT' : 'DISABLED', points, cashValue });
    setFailure(result.message);
    if (result.message) tellWhoeverLeft(result.message);
    if (result.isSaved) sheet.close();
  }

  return (
    <Box gap="between-lg">
      <Box gap="between-xs">
        <Heading.Md>Pay with points</Heading.Md>
        <Secondary.Md>{description}</Secondary.Md>
      </Box>
      <PointsField
        points={points}
        onPointsChange={(next) => {
          setPoints(next);
          setFailure(undefined);
        }}
        hasError={Boolean(failure || retryPrice)}
        helperText={failure || describeValue()}
      />
      {retryPrice ? (
        <RetryButton size="large" behavior="fill" onRetry={retryPrice} />
      ) : (
        <Button
          content="Save points"
          size="large"
          behavior="fill"
          offReason={error}
          isLoading={isSaving || (paymentAmount !== undefined && isPricing)}
          onPress={() => void run(save)}
        />
      )}
    </Box>
  );
}

/** Sets a number of points that goes toward every payment. */
export const PointsSettingSheet = (props: Props) => (
  <SheetPartial ref={props.sheet.ref} accessibilityLabel="Pay with points">
    <PointsForm {...props} />
  </SheetPartial>
);
