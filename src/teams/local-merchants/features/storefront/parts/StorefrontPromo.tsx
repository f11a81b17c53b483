import { useFlag } from '@core/features/flags/flag-client';
import { toStoreName } from '@core/features/flags/rules';
import { useFeatureVariant } from '@core/features/flags/use-feature-flags';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Image } from '@kit/images/Image';
import { Secondary, Strong } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { useIsWidestText } from '@kit/typography/larger-text';
import { StyleSheet, View } from 'react-native';
import { useOpenCategory } from './sections';

export const STOREFRONT_PROMO_FEATURE_FLAG = 'local-merchants.campaign.storefront-promo';

/**
 * What the campaign's flag carries; nothing while it is off or not yet known. The store knows it at once. The flag client
 * takes a moment, and the campaign would push the products from under the finger.
 */
export function useStorefrontPromoPayload(): unknown {
  const isOn = useFlag(STOREFRONT_PROMO_FEATURE_FLAG);
  const { payload } = useFeatureVariant(toStoreName(STOREFRONT_PROMO_FEATURE_FLAG));
  return isOn ? payload?.value : undefined;
}

interface Promo {
  title: string;
  text: string;
  /** The category that it leads to. */
  category: string;
  imageUrl: string;
}

const FIELDS = ['title', 'text', 'category', 'imageUrl'] as const;

/** Marketing writes the payload by hand: one with a missing field is not shown. */
const isPromo = (payload: unknown): payload is Promo =>
  FIELDS.every((field) => typeof (payload as Partial<Promo> | undefined)?.[field] === 'string');

/** The campaign of the moment. */
export function StorefrontPromo() {
  const promo = useStorefrontPromoPayload();
  const openCategory = useOpenCategory();
  const hasPicture = !useIsWidestText();
  if (!isPromo(promo)) return null;
  const { title, text, category, imageUrl } = promo;
  return (
    <PressTarget testID="storefront-promo" style={styles.target} onPress={() => openCategory(category)}>
      <Card layout="dense" shadowMode="xSmallBottom">
        <View style={styles.row}>
          <View style={styles.texts}>
            <Strong.Xs>{title}</Strong.Xs>
            <Secondary.Sm>{text}</Secondary.Sm>
          </View>
          {hasPicture && <Image source={imageUrl} width={72} height={72} skeletonBorderRadius={12} />}
        </View>
      </Card>
    </PressTarget>
  );
}

const styles = StyleSheet.create({
  target: { borderRadius: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
