/*
 * Shows a payment card drawn in code, four round actions beneath it, the card's balance and a list
 * of payment methods. The card face sits in its own theme context, so brand colors apply inside it
 * and leave the rest of the screen alone. Phone keeps the title row in place and scrolls
 * everything else. All content is literal and nothing holds state.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { ButtonIcon } from '../../controls/buttons/ButtonIcon';
import { Logo } from '../../icons/brand-marks';
import { Icon } from '../../icons/Icon';
import { RadialGradient } from '../../images/RadialGradient';
import { Row } from '../../layout/Row';
import { Card } from '../../surfaces/cards/Card';
import { ThemeProvider } from '../../theme/ThemeProvider';
import { Body, Heading, Label } from '../../typography/families';
import { Phone } from './parts/Phone';
import { caret, ItemRow, RowAmount, Rows, SectionHeading } from './parts/rows';

/**
 * `name` is the key, the visible caption and the button's spoken label at once, so it must be
 * unique and make sense when heard by itself.
 */
const actions = [
  { icon: 'eye-regular', name: 'Details' },
  { icon: 'snowflake-regular', name: 'Freeze' },
  { icon: 'receipt-regular', name: 'Activity' },
  { icon: 'three-dot-horizontal-regular', name: 'More' },
];

/**
 * Used for the logo, the contactless icon and the number, which all lie on the gradient. The
 * holder's name and the "Blue" label use the alternate shade instead.
 */
const onCard = 'visual/foreground/content/on-scrim-black';

/**
 * `accessible` with a label makes the card one stop for a screen reader, which then reads that
 * label in place of the separate texts. If the number or the name changes, the label must change
 * too.
 */
function CardFace() {
  // The gradient is the first child so that it paints behind the logo and texts. Its center is
  // near the top right corner, and the colors run from there toward navy. The font multipliers are
  // capped because the card's height follows from its width, not from its text: a card 340 wide is
  // 200 high, which leaves 160 inside the padding however large the type gets.
  return (
    <ThemeProvider colorOptions={{ context: 'brand' }}>
      <View style={styles.card} accessible aria-label="Zelk Card ending in 0087, Ada Moreno">
        <RadialGradient
          borderRadius={16}
          centerX="96%"
          centerY="0%"
          radius="120%"
          colorStops={[
            { offset: '0%', color: 'visual/accent/accent-context' },
            { offset: '38%', color: 'visual/brand/core/zelk-blue' },
            { offset: '100%', color: 'visual/brand/alt/zelk-navy' },
          ]}
        />
        <Row justifyContent="space-between">
          <Logo color={onCard} size={22} />
          <Icon token="contactless-payment-regular" size="content-md" color={onCard} />
        </Row>
        <View style={styles.cardFoot}>
          <Body.Lg mode="mono" color={onCard} maxFontSizeMultiplier={1.3}>
            ••••0087
          </Body.Lg>
          <Row justifyContent="space-between">
            <Body.Xs color="visual/foreground/content/on-scrim-black-alternate" maxFontSizeMultiplier={1.5}>
              Ada Moreno
            </Body.Xs>
            <Body.Xs color="visual/foreground/content/on-scrim-black-alternate" maxFontSizeMultiplier={1.5}>
              Blue
            </Body.Xs>
          </Row>
        </View>
      </View>
    </ThemeProvider>
  );
}

export default function Wallet() {
  // Captions under the round buttons are hidden from screen readers, because each button already
  // speaks the same name and it would be heard twice. The Pay button gets a longer spoken label,
  // since "Pay" alone doesn't say what is being paid. A caret marks the row that can be pressed;
  // the Zelk Cash row has no handler and shows its amount there.
  return (
    <Phone
      tab="Wallet"
      header={
        <Row justifyContent="space-between" style={styles.header}>
          <Heading.Lg>Wallet</Heading.Lg>
          <Button
            content="Add"
            leftIcon="plus-bold"
            size="small"
            color="secondary"
            onPress={() => {}}
            style={styles.middle}
          />
        </Row>
      }
    >
      <CardFace />
      <Row justifyContent="space-around" alignItems="flex-start" style={styles.actions}>
        {actions.map(({ icon, name }) => (
          <View key={name} style={styles.action}>
            <ButtonIcon
              icon={icon}
              color="harmony"
              size="large"
              accessibilityLabel={name}
              onPress={() => {}}
              style={styles.middle}
            />
            <Label.Sm aria-hidden numberOfLines={1} maxFontSizeMultiplier={1.5}>
              {name}
            </Label.Sm>
          </View>
        ))}
      </Row>
      <Card layout="dense" shadowMode="xSmallBottom">
        <Row justifyContent="space-between" style={styles.balance}>
          <View style={styles.shrinks}>
            <Body.Xs color="element/foreground/content/on-surface-alternate">Card balance</Body.Xs>
            <Heading.Lg tabular>$486.20</Heading.Lg>
          </View>
          <Button
            content="Pay"
            size="small"
            onPress={() => {}}
            accessibilityLabel="Pay card balance"
            style={styles.middle}
          />
        </Row>
      </Card>
      <SectionHeading title="Payment methods" />
      <Rows>
        <ItemRow
          icon="bank-regular"
          title="Checking ••••4321"
          note="Default for rent"
          trailing={caret}
          onPress={() => {}}
        />
        <ItemRow
          icon="zelk-coins-regular"
          title="Zelk Cash"
          note="Yours to spend on benefits"
          trailing={<RowAmount amount="$15.00" />}
        />
      </Rows>
    </Phone>
  );
}

/**
 * The card's radius of 16 is repeated on the gradient, so change both or their corners will
 * differ. `space-between` pushes the logo row to the top of the card and the number block to the
 * bottom. `flex: 1` on `action` gives the four buttons equal columns whatever the length of their
 * captions.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: 20, paddingBottom: 14, minHeight: 50, gap: 12 },
  card: { aspectRatio: 1.7, width: '100%', padding: 20, borderRadius: 16, justifyContent: 'space-between' },
  cardFoot: { gap: 2 },
  actions: { marginVertical: 20 },
  action: { alignItems: 'center', gap: 8, flex: 1 },
  /** Buttons stand at the start of their container unless told otherwise. */
  middle: { alignSelf: 'center' },
  balance: { gap: 12, marginVertical: -2 },
  shrinks: { flexShrink: 1 },
});
