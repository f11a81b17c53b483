import { CARD_RATIO, CardFace } from '@app/shared/wallet/CardFace';
import { EquinoxWalletCard } from '@app/teams/local-merchants/features/gym/wallet/EquinoxWalletCard';
import { CustomContentType } from '@core/features/wallet/vocabulary';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useError } from '@core/services/errors/use-error';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Secondary, Strong } from '@kit/screen/text';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { type CarouselItem, isCard } from '../carousel';
import { HealthFace } from './HealthFace';
import { ZelkCashFace } from './ZelkCashFace';

interface Props {
  item: CarouselItem;
  holder?: string;
  /** None while another slide is in sight. */
  onPress?: () => void;
}

/** The place is as tall as a card, however large the text. */
const MOST_GROWTH = 1.2;

/** Has the size of a card, and something to do in place of one. */
function CardPlace({
  icon,
  title,
  text,
  onPress,
}: {
  icon: IconToken;
  title: string;
  text: string;
  onPress?: () => void;
}) {
  const styles = useThemedStyles(sheet);
  return (
    <PressTarget onPress={onPress} style={styles.place} pressedStyle={{ opacity: 0.7 }}>
      <Icon token={icon} size="icon-lg" />
      <Strong.Xs maxFontSizeMultiplier={MOST_GROWTH} style={styles.centred}>
        {title}
      </Strong.Xs>
      <Secondary.Sm maxFontSizeMultiplier={MOST_GROWTH} style={styles.centred}>
        {text}
      </Secondary.Sm>
    </PressTarget>
  );
}

const TRY_AGAIN = 'Tap to try again.';

function NotLoaded({ onPress }: Pick<Props, 'onPress'>) {
  const { message } = useError(useWallet().walletError, { fallbackMessage: TRY_AGAIN });
  return (
    <CardPlace
      icon="warning-circle-regular"
      title="We couldn’t load your cards"
      text={message ?? TRY_AGAIN}
      onPress={onPress}
    />
  );
}

export function CardSlide({ item, holder, onPress }: Props) {
  if (isCard(item)) return <CardFace card={item} holder={holder} />;
  if (item.uuid === CustomContentType.ZELK_CASH) return <ZelkCashFace />;
  if (item.uuid === CustomContentType.EQUINOX) return <EquinoxWalletCard holder={holder} />;
  if (item.uuid === CustomContentType.ADD_HSA_FSA_CARD) return <HealthFace />;
  if (item.uuid === CustomContentType.ERROR) return <NotLoaded onPress={onPress} />;
  if (item.uuid === CustomContentType.UPSELL) {
    return (
      <CardPlace
        icon="credit-card-regular"
        title="Meet the Zelk Card"
        text="Earn points on dining and travel, and Zelk Cash for your rent or mortgage."
        onPress={onPress}
      />
    );
  }
  return (
    <CardPlace
      icon="plus-bold"
      title="Add a card"
      text="Earn points with the cards you already have."
      onPress={onPress}
    />
  );
}

const sheet = createThemedStyleSheet({
  place: {
    aspectRatio: CARD_RATIO,
    width: '100%',
    padding: 12,
    gap: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'theme:element/foreground/contour/outline-alternate',
    alignItems: 'center',
    justifyContent: 'center',
  },
  centred: { textAlign: 'center' },
});
