import { useInlineTask } from '@app/shared/tasks/use-inline-task';
import {
  type DiningCheck,
  type DiningCheckSummary,
  type PrepareForPaymentAction,
  PrepareForPaymentActionTypeEnum,
  PrepareForPaymentUnit,
} from '@core/features/dining/types';
import {
  guestPrepareForPaymentActionsSelector,
  setPrepareForPaymentActions,
} from '@core/features/restaurants/guest-checkout-state';
import { usePrepareForPaymentMutation } from '@core/features/restaurants/guest-payment';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorText } from '@kit/screen/ErrorText';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { NestedScroll } from '@kit/sheets/NestedScroll';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

const { FRIENDS_AND_FAMILY_DISCOUNT } = PrepareForPaymentActionTypeEnum;

const formatAmount = ({ amount, unit }: PrepareForPaymentAction) =>
  unit === PrepareForPaymentUnit.PERCENT ? `${amount}%` : `$${amount}`;

interface ConsentProps {
  sections: { title: string; text: string }[];
  error?: string;
  isLoading: boolean;
  onAccept: () => void;
  onDecline: () => void;
}

/** What the guest agrees to, and their answer. */
const ConsentPanel = ({ sections, error, isLoading, onAccept, onDecline }: ConsentProps) => (
  <Box py="padding-3xl" gap="between-md">
    <Box bg="element/background/container-low" radius="radius-lg" style={styles.panel}>
      <NestedScroll>
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sections}>
          {sections.map(({ title, text }) => (
            <Box key={title} gap="between-2xs">
              <Heading.Xs>{title}</Heading.Xs>
              <Body.Sm>{text}</Body.Sm>
            </Box>
          ))}
        </ScrollView>
      </NestedScroll>
    </Box>
    <ErrorText>{error}</ErrorText>
    <View style={styles.buttons}>
      <Button content="Not now" color="secondary" size="large" onPress={onDecline} style={styles.button} />
      <Button content="Accept" size="large" isLoading={isLoading} onPress={onAccept} style={styles.button} />
    </View>
  </Box>
);

interface Props {
  summary: DiningCheckSummary;
  check: DiningCheck;
}

/** The discount that the restaurant offers its friends and family, until someone accepts it or pays. */
export function PaymentPreparation({ summary, check }: Props) {
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  const accepted = useSelector(guestPrepareForPaymentActionsSelector);
  const [prepare] = usePrepareForPaymentMutation();
  const { run, isRunning, error, clearError } = useInlineTask('We couldn’t add the discount. Please try again.');
  const offer = check.prepareForPaymentActions?.find(({ type }) => type === FRIENDS_AND_FAMILY_DISCOUNT);
  if (!offer) return null;

  const { merchantName, orderId, id: checkId } = summary;
  const close = () => sheet.current?.close();
  async function accept(action: PrepareForPaymentAction) {
    await prepare({ orderId, checkId, actions: [action.type] }).unwrap();
    close();
    dispatch(setPrepareForPaymentActions([...accepted, action]));
  }

  return (
    <>
      <RowGroup>
        <LinkRow
          icon="ticket-regular"
          title="Friends and family discount"
          note={`${formatAmount(offer)} off this check`}
          onPress={() => sheet.current?.open()}
        />
      </RowGroup>
      <SheetPartial
        ref={sheet}
        accessibilityLabel="Friends and family discount"
        testID="guest-consent"
        onClosed={clearError}
      >
        <ConsentPanel
          sections={[
            {
              title: `${formatAmount(offer)} off at ${merchantName}`,
              text: 'This discount is for friends and family of the team. It comes off the whole check, before tax.',
            },
            {
              title: 'Before you accept',
              text: 'Your server may ask who invited you. The discount can’t be added once someone has paid.',
            },
          ]}
          error={error}
          isLoading={isRunning}
          onAccept={() => void run(() => accept(offer))}
          onDecline={close}
        />
      </SheetPartial>
    </>
  );
}

const styles = StyleSheet.create({
  panel: { maxHeight: 400, overflow: 'hidden' },
  sections: { gap: 16, padding: 20 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1 },
});
