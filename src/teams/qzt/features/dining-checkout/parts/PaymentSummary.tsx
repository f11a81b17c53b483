import type { PaymentBreakdown } from '@core/features/dining/rules';
import { formatCents } from '@core/services/format/money';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useLatestAnswer } from '@core/services/submission/latest-answer';
import { ValueLine } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { View } from 'react-native';
import { postGetBonusPoints } from '../pos-requests';

interface SummaryProps {
  breakdown: PaymentBreakdown;
  isSplit: boolean;
  cardName?: string;
}

/** How the payment adds up, in the order in which it is paid. */
export function PaymentSummary({ breakdown, isSplit, cardName }: SummaryProps) {
  const { shareCents, tipCents, creditCents, pointsCents, zelkCashCents, cardCents } = breakdown;
  const paidBy = [
    ['Dining credit', creditCents],
    ['Points', pointsCents],
    ['Zelk Cash', zelkCashCents],
  ] as const;
  return (
    <View>
      <ValueLine label={isSplit ? 'Your share of the check' : 'Check'} value={formatCents(shareCents)} />
      <ValueLine label="Tip" value={formatCents(tipCents)} />
      {paidBy.map(
        ([label, cents]) =>
          cents > 0 && (
            <ValueLine
              key={label}
              label={label}
              value={formatCents(-cents)}
              valueColor="validation/foreground/content/success"
            />
          ),
      )}
      {cardName && <ValueLine label={cardName} value={formatCents(cardCents)} />}
    </View>
  );
}

interface EarnProps {
  merchantId: string;
  merchantName: string;
  cardCents: number;
  isZelkCard: boolean;
}

/** What the payment brings. Says nothing while that isn't known. */
export function EarnPanel({ merchantId, merchantName, cardCents, isZelkCard }: EarnProps) {
  const { answer: points = 0 } = useLatestAnswer(
    cardCents > 0 && { cardCents, isZelkCard },
    async (asked) => (await postGetBonusPoints(asked.cardCents / 100, merchantId, asked.isZelkCard)).data.points,
  );
  if (points === 0) return null;
  return (
    <Box bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-3xs">
      <Strong.Xxs>
        {'Earn '}
        <Body.Md weight="emphasis" color="visual/accent/accent-primary">
          {`${formatNumber(points)} points`}
        </Body.Md>
      </Strong.Xxs>
      <Secondary.Xs>{`For paying at ${merchantName} with ${isZelkCard ? 'your Zelk Card' : 'this card'}`}</Secondary.Xs>
    </Box>
  );
}
