/*
 * Renders rows of card multipliers from the content service, and two blocks built on them: an
 * upsell and the empty state for adding a card. useMultipliers picks the entry for one card
 * product, itemsOf makes it a plain list, and withThreeXCategory works in the category that the
 * member chose in the card's settings. FeaturedBenefitsBlock draws the outcome and decides what a
 * press on a row does.
 */
import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { openableLink } from '@app/teams/platform/features/content/cms-route';
import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { useGetZelkCardAccountSettingsQuery } from '@core/features/zelk-card/requests';
import { useCardlessCardId } from '@core/features/zelk-card/use-card';
import { CardSettingKey, ThreeXPointsCategory } from '@core/features/zelk-card/vocabulary';
import { WALLET_MULTIPLIERS_QUERY, type WalletMultiplierListItem } from '@core/features/zelk-cash/content';
import { useContentQuery } from '@core/services/content/use-content-query';
import { openLink } from '@core/services/links/open-link';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Row } from '@kit/layout/Row';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { skipToken } from '@reduxjs/toolkit/query';
import { useState } from 'react';
import { ZELK_CARD_OFFER_TERMS_URL } from './offer-terms';

interface MultiplierItem {
  icon?: string;
  title: string;
  /** Markdown. */
  text?: string;
  multiplier?: string;
  route?: Parameters<typeof openableLink>[0];
  /** Stands for the category in which the member has chosen to earn triple points. */
  isThreeXCategory?: boolean;
  hasZelkCashSheet?: boolean;
}

/**
 * Swaps icon names from the content for the ones these rows use: 'car-line' becomes
 * 'car-front-fill'. A name without an entry here is passed on as it came.
 */
const FILLED_ICONS = new Map(
  Object.entries({
    'pay-rent-regular': 'house-simple-fill',
    'car-line': 'car-front-fill',
    'dining-vertical-regular': 'fork-knife-vertical-fill',
    'fitness-regular': 'dumbell-fill',
    pharmacy: 'pill-bottle-fill',
    'plane-line': 'plane-up-regular',
    'trophy-line': 'trophy-fill',
  }),
);

/**
 * A missing entry, or one whose items aren't an array, counts as an empty list, so callers need to
 * check nothing but the length.
 */
const itemsOf = (entry?: WalletMultiplierListItem): MultiplierItem[] =>
  Array.isArray(entry?.items) ? entry.items : [];

/** Out of the list that the wallet has read already: asked for alone, they would come in above a button under the finger. */
export function useMultipliers({ cardProduct }: { cardProduct: string }) {
  const { data } = useContentQuery(WALLET_MULTIPLIERS_QUERY, { useCache: true });
  // Undefined until the list has loaded, and also when no entry has this product; the blocks below
  // treat both alike.
  return { cardMultipliers: data?.allWalletMultiplierListItems.find((item) => item.cardProduct === cardProduct) };
}

function useThreeXCategory() {
  const cardId = useCardlessCardId();
  // Without a card id nothing is requested. currentData, unlike data, is empty while another
  // card's settings load, so one card's category can't show up under another.
  const { currentData } = useGetZelkCardAccountSettingsQuery(cardId ? { cardId } : skipToken);
  const category = currentData?.find(({ key }) => key === CardSettingKey.THREE_X_CATEGORY)?.value;
  if (!category) return undefined;
  // A set value other than DINING reads as groceries. Just title and icon are returned, because
  // the merge below lets these two replace an item's own.
  return category === ThreeXPointsCategory.DINING
    ? { title: 'Dining', icon: 'fork-knife-vertical-fill' }
    : { title: 'Groceries', icon: 'shopping-basket-bold' };
}

/** Puts the member's category where the list has a place for it, else at its end. */
function withThreeXCategory(items: MultiplierItem[], category?: MultiplierItem): MultiplierItem[] {
  // An empty list stays empty even if a category is set. Otherwise the block would show a lone
  // category row before the content has come.
  if (!category || items.length === 0) return items;
  if (items.some(({ isThreeXCategory }) => isThreeXCategory)) {
    // The category is spread last, so its title and icon win while the item's text, multiplier and
    // route stay. An item titled 'Your category' with '2X' would become 'Dining', still with '2X'.
    return items.map((item) => (item.isThreeXCategory ? { ...item, ...category } : item));
  }
  // Titles serve as row keys, so an item with the same title has to go before the category is
  // appended. With Dining chosen, ['Dining', 'Travel'] becomes ['Travel', 'Dining'], the latter
  // now marked 3X.
  const others = items.filter(({ title }) => title !== category.title);
  return [...others, { ...category, text: 'Triple points with your Zelk Card', multiplier: '3X' }];
}

export function FeaturedBenefitsBlock({
  cardMultipliers,
  headingLabel,
}: {
  cardMultipliers?: WalletMultiplierListItem;
  headingLabel?: string;
}) {
  const threeXCategory = useThreeXCategory();
  const [isSheetOpen, setIsSheetOpen] = useState(false);
  const items = withThreeXCategory(itemsOf(cardMultipliers), threeXCategory);
  // Comes after the hooks, which have to run in the same order on each render.
  if (items.length === 0) return null;

  function pressOf({ route, hasZelkCashSheet }: MultiplierItem) {
    // The sheet takes precedence over a route when an item has both.
    if (hasZelkCashSheet) return () => setIsSheetOpen(true);
    const link = openableLink(route);
    // With no link to open, the row gets no press handler at all, rather than one that does
    // nothing.
    return link ? () => void openLink(link) : undefined;
  }

  return (
    <>
      <RowGroup title={headingLabel}>
        {items.map((item) => (
          <ItemRow
            key={item.title}
            icon={FILLED_ICONS.get(item.icon ?? '') ?? item.icon}
            title={item.title}
            note={item.text && <Markdown>{item.text}</Markdown>}
            trailing={item.multiplier && <Strong.Xs color="visual/accent/accent-primary">{item.multiplier}</Strong.Xs>}
            onPress={pressOf(item)}
          />
        ))}
      </RowGroup>
      <ConfirmDialog
        show={isSheetOpen}
        title="Use Zelk Cash for housing"
        text="Put the Zelk Cash you earn toward your rent or mortgage when you pay with Zelk."
        onClose={() => setIsSheetOpen(false)}
      />
    </>
  );
}

export function UpsellBenefits() {
  const { navigateTo } = useZelkNavigation();
  const { cardMultipliers } = useMultipliers({ cardProduct: 'UPSELL' });
  // FeaturedBenefitsBlock would hide itself for an empty list, but the button and the terms link
  // would remain, so the check is repeated here for the whole block.
  if (itemsOf(cardMultipliers).length === 0) return null;
  return (
    <Box gap="between-lg">
      <FeaturedBenefitsBlock cardMultipliers={cardMultipliers} headingLabel="Exclusive Zelk Card benefits" />
      <Button
        content="Explore the Zelk Card"
        color="secondary"
        size="large"
        behavior="fill"
        onPress={() => navigateTo('CardSelectorScreen')}
      />
      <Row justifyContent="center">
        <ButtonLink size="small" content="See Offer Terms" onPress={() => void openLink(ZELK_CARD_OFFER_TERMS_URL)} />
      </Row>
    </Box>
  );
}

export function InstantLinkEmptyState({ onAddCard }: { onAddCard: () => void }) {
  // No check for an empty list here: the button has to stay even when there are no benefits to
  // show above it.
  const { cardMultipliers } = useMultipliers({ cardProduct: 'ADD_CARD' });
  return (
    <Box gap="between-sm">
      <FeaturedBenefitsBlock cardMultipliers={cardMultipliers} />
      <Button content="Add a card" leftIcon="plus-bold" size="large" behavior="fill" onPress={onAddCard} />
    </Box>
  );
}
