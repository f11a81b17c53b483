import { useShouldShowUpsell } from '@core/features/zelk-card/use-should-show-upsell';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { CardSheetContainer } from './containers';

const PLACEMENT = 'GETTING_STARTED';

/** The program's own card, for members to whom the card service offers it. */
export function CardOffer() {
  const { navigateTo } = useZelkNavigation();
  const { newTheme } = useZelkTheme();
  const isOffered = useShouldShowUpsell(PLACEMENT);
  if (!isOffered) return null;
  return (
    <CardSheetContainer style={[styles.offer, { backgroundColor: newTheme.color['element/background/surface'] }]}>
      <Heading.Sm>Earn more with the Zelk Card</Heading.Sm>
      <Secondary.Sm>Pay rent or a mortgage with no fee and earn points on everything else.</Secondary.Sm>
      <Button content="Explore the card" color="secondary" onPress={() => navigateTo('CardSelectorScreen')} />
    </CardSheetContainer>
  );
}

const styles = StyleSheet.create({ offer: { padding: 20, gap: 12, marginHorizontal: -20 } });
