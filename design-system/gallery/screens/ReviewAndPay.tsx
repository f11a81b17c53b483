/*
 * Lets someone pick a payment method and trade points for a discount, and shows the resulting
 * total as they do. Two pieces of state, the method's id and the discount in dollars, drive
 * everything. Fee, points used and total are worked out again on every render, so the large
 * amount, the Pay button and the summary lines can't disagree.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { Radio } from '../../controls/selection/Radio';
import { Slider } from '../../controls/steppers/Slider';
import { Row } from '../../layout/Row';
import { Card } from '../../surfaces/cards/Card';
import { ScreenFooter } from '../../surfaces/screens/ScreenFooter';
import { ToolbarElevated } from '../../surfaces/toolbar/ToolbarElevated';
import { Amount } from '../../typography/Amount';
import { Body, Heading, Label } from '../../typography/families';
import { Phone } from './parts/Phone';
import { AmountLine, ItemRow, Rows } from './parts/rows';

/**
 * `fee` is the number that enters the total, while `note` states it as text for the reader. Keep
 * them in step: debit has 3 and "$3.00 fee".
 */
const methods = [
  { id: 'checking', icon: 'bank-regular', name: 'Checking ••••4321', note: 'No fee · Up to 1X points', fee: 0 },
  { id: 'card', icon: 'credit-card-regular', name: 'Zelk Card ••••0087', note: 'No fee · 1X points', fee: 0 },
  { id: 'debit', icon: 'credit-card-regular', name: 'Debit ••••9910', note: '$3.00 fee', fee: 3 },
];

const BALANCE = 24_180;
/**
 * Points it takes to get one dollar off. As it is not a whole number, converted amounts need
 * rounding.
 */
const POINTS_PER_DOLLAR = 181.8;
const RENT = 2140;

/**
 * Always shows two decimals and a dollar sign, so 2040 becomes "$2,040.00". Where a discount is
 * shown, the minus sign is put in front by hand, so the amount passed in stays positive.
 */
const dollars = (amount: number) => amount.toLocaleString('en-US', { style: 'currency', currency: 'USD' });
const points = (amount: number) => amount.toLocaleString('en-US');

export default function ReviewAndPay() {
  const [method, setMethod] = useState('checking');
  // Kept in dollars, not points, since the slider moves in dollars. The starting value has to lie
  // within the slider's range, which ends at 133.
  const [discount, setDiscount] = useState(100);
  // An id that matches no method counts as no fee instead of making the total NaN.
  const fee = methods.find(({ id }) => id === method)?.fee ?? 0;
  // 100 dollars off gives 100 × 181.8 = 18,180 points, and 1 dollar rounds from 181.8 to 182.
  const used = Math.round(discount * POINTS_PER_DOLLAR);
  // With the starting choices this is 2140 - 100 + 0, or "$2,040.00"; switching to debit adds 3
  // and gives "$2,043.00".
  const total = dollars(RENT - discount + fee);

  // The slider's maximum is rounded down so that points used never exceed the balance: 24,180 /
  // 181.8 is just over 133, and 133 dollars cost 24,179 points, whereas 134 would cost 24,361. In
  // the method list the whole row takes the press, and the Radio just reflects the stored id.
  return (
    <Phone
      header={
        <ToolbarElevated
          style={styles.toolbar}
          mainContent={<Heading.Xs>Review and pay</Heading.Xs>}
          actionLeft={
            <ButtonIcon
              icon="arrow-left-regular"
              treatment="ghost"
              color="harmony"
              size="medium"
              accessibilityLabel="Back"
              onPress={() => {}}
              style={styles.back}
            />
          }
        />
      }
      footer={
        <ScreenFooter>
          <Button content={`Pay ${total}`} leftIcon="lock-fill" size="large" behavior="fill" onPress={() => {}} />
        </ScreenFooter>
      }
    >
      <View style={styles.total}>
        <Body.Xs color="element/foreground/content/on-surface-alternate">You pay</Body.Xs>
        <Amount>{total}</Amount>
      </View>
      <Heading.Xs style={styles.heading}>Pay with</Heading.Xs>
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.flush} role="radiogroup" aria-label="Pay with">
          <Rows>
            {methods.map(({ id, icon, name, note }) => (
              <ItemRow
                key={id}
                icon={icon}
                title={name}
                note={note}
                trailing={<Radio isSelected={method === id} />}
                onPress={() => setMethod(id)}
              />
            ))}
          </Rows>
        </View>
      </Card>
      <View style={styles.points}>
        <Card layout="dense" shadowMode="xSmallBottom">
          <View style={styles.close}>
            <Row justifyContent="space-between">
              <Heading.Xxs>Use points</Heading.Xxs>
              <Heading.Xxs tabular>{points(used)}</Heading.Xxs>
            </Row>
            <Slider
              value={discount}
              max={Math.floor(BALANCE / POINTS_PER_DOLLAR)}
              onValueChange={setDiscount}
              accessibilityLabel="Points to use"
              accessibilityValueText={`${points(used)} points, ${dollars(discount)} off`}
            />
            <Row justifyContent="space-between">
              <Body.Xs color="element/foreground/content/on-surface-alternate">of {points(BALANCE)} points</Body.Xs>
              <Label.Sm tabular color="validation/foreground/content/success">
                {`−${dollars(discount)}`}
              </Label.Sm>
            </Row>
          </View>
        </Card>
      </View>
      <View style={styles.sum}>
        <AmountLine label="Rent and charges" amount={dollars(RENT)} />
        <AmountLine label="Points" amount={`−${dollars(discount)}`} color="validation/foreground/content/success" />
        <AmountLine label="Fee" amount={dollars(fee)} />
      </View>
    </Phone>
  );
}

/**
 * The negative vertical margins on `flush` and `close` trim the dense card's spacing around their
 * content. `toolbar` puts the bar in the normal flow, so it takes up its own height above the
 * scroll area.
 */
const styles = StyleSheet.create({
  toolbar: { position: 'relative', paddingTop: 0 },
  back: { marginLeft: -7 },
  total: { alignItems: 'center', gap: 2, paddingTop: 16 },
  heading: { marginTop: 26, marginBottom: 8 },
  flush: { marginVertical: -12 },
  points: { marginTop: 16 },
  close: { gap: 4, marginVertical: -2 },
  sum: { marginTop: 16 },
});
