import { useMerchantResultConfig } from '@core/features/merchant-display/display-plans';
import { getConfigSectionKeysFromLayout } from '@core/features/merchant-display/plan-accessors';
import { parseCategory } from '@core/features/merchants/rules';
import { getPlxDistance } from '@core/features/placements/merchant';
import { getNormalizedField, type OmnisearchMerchantViewModel } from '@core/features/placements/omnisearch-merchant';
import { htmlToText } from '@core/services/text/html-entities';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { ImageWithFallback } from '@kit/images/ImageWithFallback';
import { SECONDARY_COLOR, Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Body } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { triggerHaptic } from '@platform/haptics';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { decodeHtmlEntities, getCategoryIcon } from '../rules';

const THUMBNAIL_SIZE = 48;
const THUMBNAIL_RADIUS = 12;

const IconSquare = ({ icon }: { icon: IconToken }) => (
  <Box bg="element/background/container" alignItems="center" justifyContent="center" style={styles.thumbnail}>
    <Icon token={icon} size="content-sm" />
  </Box>
);

export function MerchantThumbnail({ imageUrl, name }: { imageUrl?: string; name: string }) {
  const logo = <IconSquare icon="zelk-logo" />;
  if (!imageUrl) return logo;
  return (
    <Box bg="element/background/container" style={styles.thumbnail}>
      <ImageWithFallback
        source={{ uri: imageUrl }}
        width={THUMBNAIL_SIZE}
        height={THUMBNAIL_SIZE}
        contentFit="cover"
        transition={300}
        alt={`${name} image`}
        style={styles.thumbnail}
        renderError={() => logo}
      />
    </Box>
  );
}

export const SkeletonRow = () => (
  <View style={styles.row}>
    <Skeleton width={THUMBNAIL_SIZE} height={THUMBNAIL_SIZE} borderRadius={THUMBNAIL_RADIUS} />
    <Box flex={1} gap="between-xs">
      <Skeleton width="60%" height={16} />
      <Skeleton width="80%" height={14} />
    </Box>
  </View>
);

interface RowProps {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

function Row({ onPress, style, children }: RowProps) {
  function press() {
    triggerHaptic('impactLight');
    onPress();
  }
  return (
    <PressTarget onPress={press} pressedStyle={styles.pressed} style={[styles.row, style]}>
      {children}
    </PressTarget>
  );
}

export function MerchantResultRow({
  merchant,
  onPress,
}: {
  merchant: OmnisearchMerchantViewModel;
  onPress: () => void;
}) {
  const wordsWidth = useWordsWidth();
  const name = decodeHtmlEntities(merchant.name);
  const icon = getCategoryIcon(merchant.category);
  const plan = useMerchantResultConfig({
    // An unknown category gets the plain row of a shop.
    category: parseCategory(merchant.category) ?? 'SHOPPING',
    resultData: { merchant_group: merchant.isGroup },
  });
  const details = getConfigSectionKeysFromLayout('result_details', plan)
    .flatMap((key) => getNormalizedField(merchant, key) || [])
    .map((value) => (typeof value === 'number' ? value.toFixed(1) : value))
    .join(' · ');
  const imageUrl = plan.thumbnailKey && getNormalizedField(merchant, plan.thumbnailKey);
  const description = plan.descriptionKey && getNormalizedField(merchant, plan.descriptionKey);
  const distance = merchant.isGroup ? undefined : getPlxDistance({ value: merchant.distanceMi });
  return (
    <Row onPress={onPress} style={wordsWidth > 0 && styles.wrapping}>
      {/* Android's screen reader would stop at it as well, only to repeat the name. */}
      <View aria-hidden>
        <MerchantThumbnail imageUrl={imageUrl ? String(imageUrl) : undefined} name={name} />
      </View>
      <Box flex={1} gap="between-3xs" style={{ minWidth: wordsWidth }}>
        <Strong.Xxs>{name}</Strong.Xxs>
        <Box flexDirection="row" alignItems="center" gap="between-2xs">
          {icon && <Icon token={icon} size="content-2xs-h" color={SECONDARY_COLOR} />}
          <Secondary.Xs numberOfLines={1} style={styles.text}>
            {decodeHtmlEntities(details)}
          </Secondary.Xs>
        </Box>
        {typeof description === 'string' && description !== '' && (
          <Secondary.Xs numberOfLines={1}>{htmlToText(description).replaceAll('\n', ' ')}</Secondary.Xs>
        )}
      </Box>
      <Secondary.Xs>{distance}</Secondary.Xs>
    </Row>
  );
}

export const SearchSubmitRow = ({ query, onPress }: { query: string; onPress: () => void }) => (
  <Row onPress={onPress} style={styles.submit}>
    <IconSquare icon="magnifying-glass-regular" />
    <Strong.Xxs numberOfLines={2} style={styles.text}>{`Search for “${query}”`}</Strong.Xxs>
  </Row>
);

/** An earlier or a suggested search. */
export const PhraseRow = ({ icon, phrase, onPress }: { icon: IconToken; phrase: string; onPress: () => void }) => (
  <Row onPress={onPress} style={styles.phrase}>
    <Icon token={icon} size="content-xs-h" color={SECONDARY_COLOR} />
    <Body.Sm style={styles.text}>{phrase}</Body.Sm>
  </Row>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 76 },
  /** With larger text, a distance that leaves no room for a word beside it goes below. */
  wrapping: { flexWrap: 'wrap', justifyContent: 'flex-end', paddingVertical: 8 },
  submit: { minHeight: 56 },
  phrase: { minHeight: 44 },
  pressed: { opacity: 0.7 },
  text: { flex: 1 },
  thumbnail: { width: THUMBNAIL_SIZE, height: THUMBNAIL_SIZE, borderRadius: THUMBNAIL_RADIUS, overflow: 'hidden' },
});
