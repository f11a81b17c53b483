import { CardBrandIcon, markedBrandOf } from '@app/shared/wallet/CardBrandIcon';
import { getMethodName } from '@core/features/wallet/method-names';
import type { WalletCreditCard } from '@core/features/wallet/types';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useAddPaymentNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Icon } from '@kit/icons/Icon';
import { LoadingRows } from '@kit/screen/loading';
import { Rows } from '@kit/screen/rows';
import { SearchCount } from '@kit/screen/SearchCount';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { fourDigitsToReadable } from '@kit/typography/readable-digits';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { getEarning } from './earning';

const SHOWN_AT_FIRST = 3;

function CardRow({ card }: { card: WalletCreditCard }) {
  const { alias = '', brand, cardNumberLastFour } = card;
  const earning = getEarning(card);
  const isHere = earning === 'here';
  const color = isHere ? 'validation/foreground/content/success' : 'action/foreground/content/secondary';
  const status = isHere ? 'Earning rewards' : 'Earning rewards for another account';
  return (
    <View
      accessible
      aria-label={[
        `${brand}: ${alias.replace('®', '')}, ${fourDigitsToReadable(cardNumberLastFour)}`,
        earning && status,
      ]
        .filter(Boolean)
        .join(', ')}
    >
      <InteractiveRow
        middle={
          <View style={styles.texts}>
            <Body.Sm>{getMethodName(card)}</Body.Sm>
            {earning && (
              <View style={styles.earning}>
                <Icon token="zelk-points-regular" size="content-2xs" color={color} />
                <Body.Xs color={color} style={{ flexShrink: 1 }}>
                  {status}
                </Body.Xs>
              </View>
            )}
          </View>
        }
        trailing={
          <View style={styles.trailing}>
            <CardBrandIcon brand={markedBrandOf(card)} />
            <Secondary.Xs mode="mono">{cardNumberLastFour}</Secondary.Xs>
          </View>
        }
      />
    </View>
  );
}

interface Props {
  title?: string;
  /** Invites a member without cards to add one. */
  description: string;
  style?: StyleProp<ViewStyle>;
}

/** The member's cards, and which of them earn dining rewards. */
export function CompactCreditCardBlock({ title = 'Zelk Wallet', description, style }: Props) {
  const { creditCards, loadingWallet, isIncomplete } = useWallet();
  const { navigateToAddPaymentByScopes } = useAddPaymentNavigation();
  const [isExpanded, setExpanded] = useState(false);
  if (isIncomplete && creditCards.length === 0) return null;

  const shown = isExpanded ? creditCards : creditCards.slice(0, SHOWN_AT_FIRST);
  return (
    <Box gap="between-xs" radius="radius-lg" style={style} testID="dining-wallet">
      <SectionHeading title={title} />
      {loadingWallet && <LoadingRows count={SHOWN_AT_FIRST} />}
      {!loadingWallet && creditCards.length === 0 && (
        <Box gap="between-md" py="padding-xl">
          <Secondary.Sm>{description}</Secondary.Sm>
          <Button
            content="Add a card"
            color="secondary"
            size="small"
            style={styles.start}
            onPress={() => navigateToAddPaymentByScopes(['THIRD_PARTY_CREDIT_CARD'])}
          />
        </Box>
      )}
      <Rows>
        {shown.map((card) => (
          <CardRow key={card.id} card={card} />
        ))}
      </Rows>
      {/* “View more” makes way for the rest. */}
      <SearchCount search={String(isExpanded)} count={loadingWallet ? undefined : shown.length} />
      {shown.length < creditCards.length && (
        <Button
          content={`View ${creditCards.length - shown.length} more`}
          color="secondary"
          size="small"
          style={styles.start}
          onPress={() => setExpanded(true)}
        />
      )}
    </Box>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 6, paddingRight: 16 },
  earning: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  trailing: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  start: { alignSelf: 'flex-start' },
});
