import type { LiabilityAccount } from '@core/features/liabilities/requests';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatDate } from '@core/services/time/date-pattern';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { SECONDARY_COLOR, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Paragraph } from '@kit/typography/families';
import { useTextColumn } from '@kit/typography/use-text-column';
import { StyleSheet } from 'react-native';

function redeemedText({ paymentAmount, createTime }: LiabilityAccount): string {
  const amount = paymentAmount ? `${toCurrencyString(paymentAmount)} ` : '';
  const day = createTime ? ` on ${formatDate(new Date(createTime), 'M/D/YY')}` : '';
  return `Good news! Your ${amount}redemption${day} is on its way to your student loan servicer. It may take 10 business days to appear on your loan account. You'll be able to make your next redemption once this payment has been confirmed by your servicer.`;
}

const COMING_SOON =
  "We're in the process of enabling Zelk Point redemptions for this loan servicer. Our coverage is expanding — check back soon!";

interface NoteProps {
  isGood?: boolean;
  title: string;
  text: string;
}

const Note = ({ isGood = false, title, text }: NoteProps) => {
  const color = isGood ? 'validation/foreground/content/success' : 'element/foreground/content/on-surface';
  return (
    <Box
      flexDirection="row"
      gap="between-sm"
      p="padding-xl"
      radius="radius-md"
      bg={isGood ? 'validation/background/success-container' : 'element/background/surface'}
    >
      <Icon token={isGood ? 'check-circle-fill' : 'hourglass-bold'} color={color} />
      <Box gap="between-2xs" style={styles.text}>
        <Strong.Xxs color={color}>{title}</Strong.Xxs>
        <Paragraph.Sm>{text}</Paragraph.Sm>
      </Box>
    </Box>
  );
};

interface Props {
  liability: LiabilityAccount;
  /** Called before the pay screen opens. */
  onPress?: (liability: LiabilityAccount) => void;
}

function Status({ liability, onPress }: Props) {
  const { navigateTo } = useZelkNavigation();
  const { accountId, balanceCents, isPending, paymentsSupported } = liability;
  if (!paymentsSupported) return <Note title="Coming soon" text={COMING_SOON} />;
  if (isPending) return <Note isGood title="Points redeemed" text={redeemedText(liability)} />;
  return (
    <Button
      content="Pay with points"
      behavior="fill"
      offReason={
        balanceCents === undefined ? 'Your balance isn’t available yet' : balanceCents <= 0 && 'Nothing left to pay'
      }
      onPress={() => {
        onPress?.(liability);
        navigateTo('PayStudentLoan', { accountId });
      }}
    />
  );
}

/** One loan: what is owed, and what points can do about it. */
export function LiabilityItem({ liability, onPress }: Props) {
  const column = useTextColumn();
  return (
    <Box bg="element/background/container" radius="radius-lg" p="padding-3xl" gap="between-md">
      <Row accessible justifyContent="flex-end" style={styles.head}>
        <Strong.Xs style={column}>{liability.name}</Strong.Xs>
        {liability.balanceCents !== undefined && (
          <Strong.Xs tabular color={SECONDARY_COLOR}>
            {toCurrencyString(liability.balanceCents / 100)}
          </Strong.Xs>
        )}
      </Row>
      <Status liability={liability} onPress={onPress} />
    </Box>
  );
}

const styles = StyleSheet.create({ head: { columnGap: 12, flexWrap: 'wrap' }, text: { flex: 1 } });
