/*
 * Presents a tenant's rent: a header with the chosen home and a points balance, a card with the
 * amount due, an autopay row and past payments. Phone pins the header and draws the tab bar, and
 * the rest scrolls. There is no state and no arithmetic, as every amount is finished text. Figures
 * that belong together therefore have to be edited together.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { PressTarget } from '../../controls/press/PressTarget';
import { Icon } from '../../icons/Icon';
import { Row } from '../../layout/Row';
import { Box } from '../../styles/Box';
import { Card } from '../../surfaces/cards/Card';
import { Amount } from '../../typography/Amount';
import { Body, Heading, Label } from '../../typography/families';
import { ScreenTitleContext } from '../../typography/screen-title';
import { Phone } from './parts/Phone';
import { AmountLine, caret, ItemRow, RowAmount, Rows, SectionHeading } from './parts/rows';

const quiet = 'element/foreground/content/on-surface-alternate';
/**
 * `month` is the row's key and starts its title, while `day` starts its note: the first entry
 * reads "December rent" over "Dec 1 · Checking ••••4321". A second December would need another
 * key.
 */
const payments = [
  { month: 'December', day: 'Dec 1' },
  { month: 'November', day: 'Nov 1' },
];

/**
 * When space runs short the home side gives way, since it may shrink and its address is cut to one
 * line; the points pill keeps its size. ScreenTitleContext wraps the address alone, so the small
 * "Home" label above stays outside it. The pill's spoken label repeats its visible number, so
 * update both.
 */
function Header() {
  return (
    <Row justifyContent="space-between" style={styles.header}>
      <PressTarget onPress={() => {}} accessibilityHint="Changes the home" reach={4} style={styles.home}>
        <Body.Xs color={quiet}>Home</Body.Xs>
        <Row style={styles.address}>
          <ScreenTitleContext value={true}>
            <Heading.Xs numberOfLines={1} style={styles.shrinks}>
              48 Alder Court, 5B
            </Heading.Xs>
          </ScreenTitleContext>
          <Icon token="caret-down-bold" size="content-2xs-h" />
        </Row>
      </PressTarget>
      <PressTarget onPress={() => {}} aria-label="24,180 points" reach={8}>
        <Box
          flexDirection="row"
          alignItems="center"
          gap="between-xs"
          px="padding-xl"
          py="padding-sm"
          radius="radius-max"
          bg="element/background/container"
        >
          <Icon token="zelk-points-fill" size="content-xs" color="visual/accent/accent-primary" />
          <Label.Sm weight="emphasis" tabular>
            24,180
          </Label.Sm>
        </Box>
      </PressTarget>
    </Row>
  );
}

/**
 * The two lines in the card add up to the balance: 2,050.00 + 90.00 = 2,140.00. The same total
 * returns in each past payment, and as points at one per dollar. The points label is nested inside
 * the sentence's text element, so it flows and wraps with the words around it.
 */
export default function RentHome() {
  return (
    <Phone tab="Rent" header={<Header />}>
      <Card layout="dense" shadowMode="xSmallBottom" style={styles.roomy}>
        <View style={styles.balance}>
          <Row justifyContent="space-between" style={styles.due}>
            <Label.Sm color={quiet}>Balance due</Label.Sm>
            <Label.Sm color="validation/foreground/content/warning">Due in 5 days</Label.Sm>
          </Row>
          <Amount>$2,140.00</Amount>
        </View>
        <View>
          <AmountLine label="Rent, January" amount="$2,050.00" />
          <AmountLine label="Water and parking" amount="$90.00" />
        </View>
        <View style={styles.action}>
          <Button content="Pay rent" size="large" behavior="fill" onPress={() => {}} />
          <Body.Xs color={quiet} style={styles.centred}>
            Earn up to <Label.Sm color="visual/accent/accent-primary">2,140 points</Label.Sm> on this payment
          </Body.Xs>
        </View>
      </Card>
      <View style={styles.autopay}>
        <Card layout="dense" shadowMode="xSmallBottom">
          <View style={styles.flush}>
            <ItemRow icon="arrows-clockwise-regular" title="Autopay" note="Off" trailing={caret} onPress={() => {}} />
          </View>
        </Card>
      </View>
      <SectionHeading title="Payments" link="See all" />
      <Rows>
        {payments.map(({ month, day }) => (
          <ItemRow
            key={month}
            icon="check-circle-regular"
            title={`${month} rent`}
            note={`${day} · Checking ••••4321`}
            trailing={<RowAmount amount="$2,140.00" note="+2,140 pts" />}
          />
        ))}
      </Rows>
    </Phone>
  );
}

/**
 * `due` may wrap, so with large text the deadline drops below its label instead of being squeezed.
 * The negative margin in `flush` takes 8 off the space above and below the autopay row, where the
 * card's spacing and the row's own would otherwise add up.
 */
const styles = StyleSheet.create({
  header: { gap: 16, paddingHorizontal: 20, paddingBottom: 14, paddingTop: 2 },
  home: { flexShrink: 1 },
  address: { gap: 6 },
  shrinks: { flexShrink: 1 },
  roomy: { padding: 4 },
  balance: { gap: 4 },
  due: { gap: 12, flexWrap: 'wrap' },
  action: { gap: 12 },
  centred: { textAlign: 'center' },
  autopay: { marginTop: 16 },
  flush: { marginVertical: -8 },
});
