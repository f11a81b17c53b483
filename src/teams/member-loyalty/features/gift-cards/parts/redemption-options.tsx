import { useAuth } from '@core/features/auth/selectors';
import { useContentQuery } from '@core/services/content/use-content-query';
import { askToSignIn } from '@core/services/navigation/navigation-ref';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { QueryView } from '@kit/screen/QueryView';
import { LinkRow, Rows } from '@kit/screen/rows';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Heading } from '@kit/typography/families';
import { type RefObject, useState } from 'react';
import { Keyboard } from 'react-native';
import { GIFT_CARDS_REDEMPTION_OPTIONS_QUERY, type RedemptionChoice } from '../content';
import type { GiftCardTrackingScreens } from '../events';
import type { GiftCardBrandItem } from '../types';

/** For a screen that lists brands: pass the result to `GiftCardRedeemOptionsModal`. */
export function useGiftCardRedemptionModal(defaultSourceScreen: GiftCardTrackingScreens) {
  const { ref, open } = useZelkSheet();
  const { isAuthenticated } = useAuth();
  const [selectedBrand, setSelectedBrand] = useState<GiftCardBrandItem>();
  const [sourceScreen, setSourceScreen] = useState(defaultSourceScreen);

  function handleOnPress(brand: GiftCardBrandItem, source: GiftCardTrackingScreens = defaultSourceScreen) {
    if (!isAuthenticated) return askToSignIn();
    setSelectedBrand(brand);
    setSourceScreen(source);
    Keyboard.dismiss();
    open();
  }

  return { ref, selectedBrand, handleOnPress, sourceScreen };
}

interface ModalProps {
  ref: RefObject<SheetHandle | null>;
  selectedBrand?: GiftCardBrandItem;
  sourceScreen: GiftCardTrackingScreens;
}

/** For a page on which the content team left it out. Without it nothing could be bought. */
const FOR_ME: RedemptionChoice = { title: 'For me', description: null, iconName: 'wallet-regular' };

/** Asks whom the card is for, then opens the brand. */
export function GiftCardRedeemOptionsModal({ ref, selectedBrand, sourceScreen }: ModalProps) {
  const { navigateTo } = useZelkNavigation();
  const { data, loading, error, refetch } = useContentQuery(GIFT_CARDS_REDEMPTION_OPTIONS_QUERY, {
    skip: !selectedBrand,
    useCache: true,
  });
  const { optionRedeemForMyself, optionSendToAFriend } = data?.giftCardPage ?? {};
  const options = [
    { option: optionRedeemForMyself ?? (data && FOR_ME), sendAfterPurchase: false },
    { option: optionSendToAFriend, sendAfterPurchase: true },
  ].flatMap(({ option, ...rest }) => (option ? { ...option, ...rest } : []));

  function choose(sendAfterPurchase: boolean) {
    if (!selectedBrand) return;
    ref.current?.close();
    navigateTo('GiftCardBrand', { brandId: selectedBrand.id, sendAfterPurchase, sourceScreen });
  }

  return (
    <SheetPartial
      ref={ref}
      accessibilityLabel="Who is it for?"
      toolbar={{ mainContent: <Heading.Xs>Who is it for?</Heading.Xs> }}
      testID="gift-card-options"
    >
      <QueryView
        query={{ currentData: loading ? undefined : options, isError: Boolean(error), error, refetch }}
        errorTitle="We couldn’t load your options"
      >
        {(choices) => (
          <Rows>
            {choices.map(({ title, description, iconName, sendAfterPurchase }) => (
              <LinkRow
                key={title}
                icon={iconName ?? 'gift-regular'}
                title={title}
                note={description ?? undefined}
                onPress={() => choose(sendAfterPurchase)}
              />
            ))}
          </Rows>
        )}
      </QueryView>
    </SheetPartial>
  );
}
