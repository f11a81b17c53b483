import { Add3rdPartyCardToMobileWallet } from '@app/shared/wallet/Add3rdPartyCardToMobileWallet';
import { RowItem } from '@app/shared/wallet/RowItem';
import { toCurrencyString } from '@core/services/format/shared-formatters';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { formatDate } from '@core/services/time/date-pattern';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { LAYOUT } from '@kit/tokens/sizes';
import { FONT } from '@kit/tokens/typography';
import { Amount } from '@kit/typography/Amount';
import { askForMonoFont } from '@kit/typography/fonts';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { ZelkVgsModule } from '@platform/secure-reveal';
import { SecureLabel } from '@platform/secure-reveal/SecureLabel';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { getRedeptionCost, giftCardBarcodeTypeToBcid, is2dBarcode, isGiftOpened } from '../rules';
import type { OwnedGiftCardRecord } from '../types';
import { useGiftCardReveal } from '../use-gift-card-reveal';
import { GiftCardImage, shadowStyles } from './frames';

/** The labels' name, fixed by the vault. */
const CARD_REF = 'gift-card';
const INK = '#14161B';

// The barcode writer is large, and many cards have no barcode.
const SecureBarcode = lazyPart(async () => ({
  default: (await import('@platform/secure-reveal/SecureBarcode')).SecureBarcode,
}));

const copyNumber = () =>
  ZelkVgsModule.giftCardCopyToClipboard().then(
    () => showToast({ title: 'Card number copied', type: 'positive' }),
    () => showErrorBanner('We couldn’t copy your card number.'),
  );

function SecretLine({ label, field, placeholder }: { label: string; field: string; placeholder: string }) {
  askForMonoFont(FONT.monoRegular);
  return (
    <View accessible style={styles.secret}>
      <Secondary.Xs>{label}</Secondary.Xs>
      <SecureLabel
        cardRef={CARD_REF}
        field={field}
        placeholder={placeholder}
        testID={`gift-card-${field}`}
        style={{ color: INK, fontFamily: FONT.monoRegular, fontSize: getAdjustedFontSize(18, 1.4) }}
      />
    </View>
  );
}

/** What is shown at the register. It stays light in dark mode: scanners need dark bars on a light ground. */
function ScanPanel({ card }: { card: OwnedGiftCardRecord }) {
  const { status, retry } = useGiftCardReveal(card.cardId);
  const symbology = giftCardBarcodeTypeToBcid(card.barcodeType);
  if (status === 'failed')
    return <ErrorState title="We couldn’t show your card number" onRetry={retry} error={undefined} />;
  return (
    <ThemeProvider colorOptions={{ mode: 'light' }}>
      <View testID="gift-card-scan" style={styles.panel}>
        {symbology && (
          <SecureBarcode
            cardRef={CARD_REF}
            field="barcode"
            symbology={symbology}
            unavailable="Use the number below."
            height={is2dBarcode(symbology) ? 168 : 96}
            testID="gift-card-barcode"
          />
        )}
        <View style={styles.secrets}>
          <SecretLine label="Card number" field="code" placeholder="•••• •••• •••• ••••" />
          {/* Without a word about a PIN there may be one, and a card can't be spent online without it. */}
          {card.hasPin !== false && (
            <SecretLine label="PIN" field="pin" placeholder={status === 'shown' ? 'None' : '••••'} />
          )}
        </View>
        <Button
          content="Copy number"
          leftIcon="copy-regular"
          color="secondary"
          size="small"
          isDisabled={status !== 'shown'}
          style={styles.copy}
          onPress={() => void copyNumber()}
        />
      </View>
    </ThemeProvider>
  );
}

/** A spent card's number shows on request, and the button makes way for it. */
function CardNumber({ card }: { card: OwnedGiftCardRecord }) {
  const [hasAsked, setHasAsked] = useState(false);
  return (
    <View>
      <SpokenMessage text={hasAsked ? 'Showing your card number' : undefined} />
      {hasAsked || card.status !== 'SPENT' ? (
        <ScanPanel card={card} />
      ) : (
        <Button content="Show card number" color="secondary" behavior="fill" onPress={() => setHasAsked(true)} />
      )}
    </View>
  );
}

function getBadge(card: OwnedGiftCardRecord) {
  if (!card.isSent) return card.status === 'SPENT' ? 'Spent' : undefined;
  const isOpened = isGiftOpened(card);
  if (isOpened === undefined) return undefined;
  return isOpened ? 'Opened' : 'Not opened yet';
}

export function GiftCardDetails({ card }: { card: OwnedGiftCardRecord }) {
  const { width } = useWindowDimensions();
  const faceWidth = Math.min(width, LAYOUT.maxWidth.compact) - 40;
  const badge = getBadge(card);
  return (
    <Box bg="element/background/surface" radius="radius-xl" style={[shadowStyles.soft, styles.pass]}>
      <GiftCardImage url={card.brandFaceplateUrl} width={faceWidth} height={faceWidth * 0.63} borderRadius={0} />
      <Box p="padding-3xl" gap="between-lg">
        <View style={styles.value}>
          <Amount size="sm">{toCurrencyString(card.valueDollars)}</Amount>
          {badge && <Badge content={badge} shape="rounded" color="secondary" />}
        </View>
        {!card.isSent && <CardNumber card={card} />}
        <View>
          {card.giftFrom && (
            <RowItem title="Gift from">
              <Strong.Xxs>{card.giftFrom}</Strong.Xxs>
            </RowItem>
          )}
          {card.paid && (
            <RowItem title="You paid">
              <Strong.Xxs>{getRedeptionCost(card.paid)}</Strong.Xxs>
            </RowItem>
          )}
          {card.issuedAt && (
            <RowItem title="Added">
              <Strong.Xxs>{formatDate(new Date(card.issuedAt), 'MMMM D, YYYY')}</Strong.Xxs>
            </RowItem>
          )}
        </View>
        {card.addToWalletLink && !card.isSent && card.status !== 'SPENT' && (
          <Add3rdPartyCardToMobileWallet addToWalletLink={card.addToWalletLink} style={styles.wallet} />
        )}
      </Box>
    </Box>
  );
}

const styles = StyleSheet.create({
  pass: { overflow: 'hidden' },
  value: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  panel: { backgroundColor: '#FFFFFF', borderRadius: 16, padding: 16, gap: 16, alignItems: 'stretch' },
  secrets: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', columnGap: 24, rowGap: 12 },
  /** With larger text, a long number continues on a second line. */
  secret: { gap: 2, alignItems: 'center', maxWidth: '100%' },
  copy: { alignSelf: 'center' },
  wallet: { alignSelf: 'center' },
});
