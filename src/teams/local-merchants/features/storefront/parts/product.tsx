import type { PartnerProduct } from '@core/features/storefront/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { Image } from '@kit/images/Image';
import { Divider } from '@kit/layout/Divider';
import { PaginatedCarousel } from '@kit/layout/PaginatedCarousel';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { Body, Heading, Paragraph } from '@kit/typography/families';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { toCartItem, useCartQuantity } from '../cart';
import { BRAND, ClickEventName, ComponentName, FsEvent } from '../events';
import type { CatalogQuery } from '../requests';
import { formatStorefrontPrice, type SimplifiedStorefrontProduct } from '../rules';
import { storefrontStrings } from '../texts';
import { useFreeDelivery } from './banners';
import { useCartChange } from './CartActions';
import { useIsMemberDay } from './campaigns';
import { AlcoholWarning } from './checkout';
import { QuantitySelector } from './QuantitySelector';
import { StorefrontSection } from './sections';

const MOST_IMAGE_WIDTH = 322;
const DESCRIPTION_LENGTH = 160;

export const ProductDivider = () => (
  <Box px="padding-4xl" py="padding-3xl">
    <Divider />
  </Box>
);

export const useTruncatedText = (text: string, maxLength: number) => {
  const isTruncated = text.length > maxLength;
  return { isTruncated, truncatedText: isTruncated ? `${text.slice(0, maxLength)}...` : text };
};

function ProductImageCarousel({ images, id }: { images: { url: string }[]; id: string }) {
  const window = useWindowDimensions();
  const width = Math.min(MOST_IMAGE_WIDTH, window.width - 40);
  const picture = (url: string) => <Image source={url} width={width} height={width} skeletonBorderRadius={24} />;
  const [only, ...others] = images;
  if (!only) return null;
  return (
    <View style={styles.images}>
      {others.length === 0 ? (
        picture(only.url)
      ) : (
        <PaginatedCarousel key={id} data={images} width={width} renderItem={({ item }) => picture(item.url)} />
      )}
    </View>
  );
}

function ProductHeadline({ title, cost, isAvailable }: { title: string; cost: string; isAvailable: boolean }) {
  return (
    <>
      <Box px="padding-4xl" gap="between-xs">
        <Heading.Lg>{title}</Heading.Lg>
        <View style={styles.cost}>
          <Body.Md color="action/foreground/content/secondary" tabular>
            {cost}
          </Body.Md>
          {!isAvailable && <Badge content={storefrontStrings.SOLD_OUT} color="secondary" />}
        </View>
      </Box>
      <ProductDivider />
    </>
  );
}

function ProductDescription({ description, showAlcoholWarning }: { description: string; showAlcoholWarning: boolean }) {
  const [isOpen, setIsOpen] = useState(false);
  const { isTruncated, truncatedText } = useTruncatedText(description, DESCRIPTION_LENGTH);
  return (
    <Box px="padding-4xl" gap="between-md" alignItems="flex-start">
      <Paragraph.Md>{isOpen ? description : truncatedText}</Paragraph.Md>
      {isTruncated && (
        <ButtonLink
          content={isOpen ? 'Show less' : 'Read more'}
          aria-expanded={isOpen}
          onPress={() => setIsOpen(!isOpen)}
        />
      )}
      {showAlcoholWarning && <AlcoholWarning />}
    </Box>
  );
}

export const StorefrontProductDetails = ({ product }: { product: SimplifiedStorefrontProduct }) => (
  <View>
    <ProductImageCarousel images={product.images} id={product.zelkProductId} />
    <ProductHeadline title={product.name} cost={product.cost} isAvailable={product.isAvailable} />
    <ProductDescription description={product.description} showAlcoholWarning={product.isAlcohol} />
  </View>
);

interface Benefit {
  title: string;
  description?: string;
  icon?: IconToken;
}

export const StorefrontMemberBenefitItem = ({ benefit }: { benefit: Benefit }) => (
  <Box
    bg="action/background/context-container"
    borderColor="element/foreground/contour/outline-alternate"
    radius="radius-md"
    p="padding-xl"
    style={styles.benefit}
  >
    <Icon token={benefit.icon ?? 'zelk-points-fill'} size="content-sm" color="action/foreground/content/context" />
    <View style={styles.text}>
      <Strong.Xxs color="action/foreground/content/context" numberOfLines={1} maxFontSizeMultiplier={1}>
        {benefit.title.trim()}
      </Strong.Xxs>
      <Secondary.Xs numberOfLines={1} maxFontSizeMultiplier={1}>
        {benefit.description}
      </Secondary.Xs>
    </View>
  </Box>
);

/** The same row in the colors of the member day. */
export const VelloraBenefitItem = ({ benefit }: { benefit: Benefit }) => (
  <ThemeProvider colorOptions={{ context: 'vellora' }}>
    <StorefrontMemberBenefitItem benefit={benefit} />
  </ThemeProvider>
);

/** What the membership adds to a delivery order. */
export function StorefrontMemberBenefits() {
  const { isBlue, minFreeDeliveryAmount } = useFreeDelivery();
  const isMemberDay = useIsMemberDay();
  const delivery = isBlue ? `On orders of $${minFreeDeliveryAmount} or more` : 'On every order, big or small';
  return (
    <Box px="padding-4xl" gap="between-sm" pt="padding-5xl">
      {isMemberDay ? (
        <VelloraBenefitItem
          benefit={{ title: 'Free delivery', description: 'On every order this Vellora', icon: 'moped-fill' }}
        />
      ) : (
        <StorefrontMemberBenefitItem benefit={{ title: 'Free delivery', description: delivery, icon: 'moped-fill' }} />
      )}
      <StorefrontMemberBenefitItem
        benefit={{ title: 'Pay with points', description: 'For all or part of your order' }}
      />
    </Box>
  );
}

interface SuggestedProps {
  query: CatalogQuery & { productIdToFilterOut: string };
  onProductPress?: (product: PartnerProduct) => void;
}

export function StorefrontSuggestedProducts({ query, onProductPress }: SuggestedProps) {
  const { productIdToFilterOut, ...catalogQuery } = query;
  return (
    <View style={styles.suggested}>
      <StorefrontSection
        sectionInfo={{ id: '1', title: storefrontStrings.SHOP_SIMILAR_PRODUCTS, query: catalogQuery }}
        productIdToFilterOut={productIdToFilterOut}
        onProductPress={onProductPress}
      />
    </View>
  );
}

const log = FsEvent.for('storefront', ComponentName.StorefrontProductFooter);

export function StorefrontProductFooter({ product }: { product: PartnerProduct }) {
  const { navigateTo } = useZelkNavigation();
  const item = toCartItem(product);
  const quantity = useCartQuantity(item.zelkProductId);
  const change = useCartChange(item);
  const { ADD_TO_CART, ITEM_UNAVAILABLE } = storefrontStrings;

  if (quantity > 0) {
    return (
      <View style={styles.inCart}>
        <QuantitySelector item={item} variant="footer" />
        <View style={styles.grow}>
          <Button
            content="View cart"
            color="contrast"
            size="large"
            behavior="fill"
            onPress={() => navigateTo('StorefrontCart')}
          />
        </View>
      </View>
    );
  }
  return (
    <Button
      content={item.available ? `${ADD_TO_CART} · ${formatStorefrontPrice(item.price)}` : ITEM_UNAVAILABLE}
      color="context"
      size="large"
      behavior="fill"
      offReason={!item.available && ITEM_UNAVAILABLE}
      onPress={() => {
        log.click(ClickEventName.AddItemToCart, { ...BRAND, zelkProductId: item.zelkProductId });
        change(1);
      }}
    />
  );
}

const styles = StyleSheet.create({
  images: { alignItems: 'center', paddingTop: 8, paddingBottom: 24 },
  cost: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  notice: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  text: { flexShrink: 1, flexGrow: 1 },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 12, borderWidth: StyleSheet.hairlineWidth },
  suggested: { paddingTop: 32 },
  inCart: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  grow: { flex: 1 },
});
