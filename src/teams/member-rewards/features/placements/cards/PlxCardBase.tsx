import { ImageBadge } from '@app/shared/offers/badges';
import { toBenefitText } from '@app/shared/offers/benefit-text';
import { CoverLogo, OfferImage, pressStyles, useCardContent } from '@app/shared/offers/card-content';
import { INNER_RADIUS, SearchResultCard } from '@app/shared/offers/card-shells';
import { OfferVideo } from '@app/shared/offers/OfferVideo';
import type { PlxCardProps } from '@app/shared/offers/types';
import { resolveChinButtonText } from '@core/features/placements/card-texts';
import { resolveCardRoute } from '@core/features/placements/routing';
import { Button } from '@kit/controls/buttons/Button';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { InteractiveRowChin, type InteractiveRowChinProps } from '@kit/controls/rows/InteractiveRowChin';
import { Icon } from '@kit/icons/Icon';
import { Divider } from '@kit/layout/Divider';
import { Caret } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { OfferTheme } from './OfferTheme';

interface ChinProps extends InteractiveRowChinProps {
  chinWrapperStyle?: StyleProp<ViewStyle>;
  chinPaddingStyle?: StyleProp<ViewStyle>;
}

export const CardBaseChinContent = ({ chinWrapperStyle, chinPaddingStyle, ...chin }: ChinProps) => (
  <View style={chinWrapperStyle}>
    <View style={chinPaddingStyle}>
      <Divider size="small" color="element/foreground/contour/outline-alternate" />
    </View>
    <InteractiveRowChin {...chin} />
  </View>
);

function PlxCardBaseComponent(props: PlxCardProps) {
  const { offer, variant, onPress, onChinPress } = props;
  const { slots, title, benefit, summary, imageUrl, fallbackUrls } = useCardContent(props);
  const { leading, middle, trailing } = slots.chin;
  const ask = resolveCardRoute(offer, variant).chin === 'CONCIERGE' ? onChinPress : undefined;

  return (
    <SearchResultCard>
      <PressTarget onPress={onPress} pressedStyle={pressStyles.pressed} style={styles.body}>
        <View>
          <OfferImage url={imageUrl} fallbackUrls={fallbackUrls} width={350} style={styles.image} />
          <View style={styles.video}>
            <OfferVideo url={offer.displayConfig?.wideVideoUrl} />
          </View>
          <CoverLogo offer={offer} />
        </View>
        <View style={styles.texts}>
          <Strong.Xs>{title}</Strong.Xs>
          <Secondary.Xs>{summary}</Secondary.Xs>
        </View>
        <ImageBadge offer={offer} badge={slots.imageArea.badge} />
      </PressTarget>
      {(benefit !== '' || trailing.buttonText) && (
        <PressTarget
          onPress={ask ?? onPress}
          isDisabled={!ask && trailing.isButtonDisabled}
          accessibilityHint={title}
          pressedStyle={pressStyles.pressed}
        >
          <CardBaseChinContent
            chinWrapperStyle={styles.chin}
            chinPaddingStyle={styles.divider}
            variant={ask || trailing.type === 'button' ? 'button' : 'icon'}
            heading={toBenefitText(benefit)}
            body={middle.body}
            leading={
              leading.icon ? (
                <Icon token={leading.icon} size="content-md" color="element/foreground/content/on-surface-context" />
              ) : undefined
            }
            icon={<Caret />}
            button={
              <Button
                content={resolveChinButtonText(Boolean(ask), trailing.buttonText)}
                size="XS"
                color="context"
                isInteractive={false}
              />
            }
          />
        </PressTarget>
      )}
    </SearchResultCard>
  );
}

/** A picture, a name, and a chin that states the benefit. */
export default function PlxCardBase(props: PlxCardProps) {
  return (
    <OfferTheme offer={props.offer} themeMode={props.themeMode}>
      <PlxCardBaseComponent {...props} />
    </OfferTheme>
  );
}

const styles = StyleSheet.create({
  body: { flexGrow: 1, borderRadius: INNER_RADIUS },
  image: { width: '100%', aspectRatio: 1.8, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  video: { ...StyleSheet.absoluteFill, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  texts: { gap: 2, paddingHorizontal: 8, paddingVertical: 10 },
  chin: { paddingHorizontal: 8, paddingBottom: 6 },
  divider: { paddingBottom: 10 },
});
