import { useApplyFootnote } from '@core/features/placements/footnotes';
import { DEFAULT_IMAGE_URL, withMediaFill } from '@core/features/placements/images';
import { usePlxSlotData } from '@core/features/placements/slots/slot-data';
import { CoreImage } from '@kit/images/CoreImage';
import { PictureRetry } from '@kit/images/PictureRetry';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import { toPlainBenefit } from './benefit-text';
import type { PlxCardProps } from './types';

export const joinDetails = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' · ');

const SUMMARY_DETAILS = ['merchant', 'rating', 'cuisine', 'priceRange', 'pricing', 'distance'];

/** A card's slots, and the texts that most cards make of them. */
export function useCardContent({ offer, blockType, variant }: Pick<PlxCardProps, 'offer' | 'blockType' | 'variant'>) {
  const slots = usePlxSlotData({ blockType, variant, offer });
  const { middle, chin, imageArea, leading } = slots;
  const detail = (key: string) => {
    const text = middle.line1.find((item) => item.key === key)?.text;
    return typeof text === 'string' ? text : undefined;
  };
  // The footnote's number goes on the benefit that it qualifies, else on the title.
  const disclaimer = offer.displayConfig?.baseDisclaimer;
  const benefit = useApplyFootnote(disclaimer, chin.middle.heading);
  const title = useApplyFootnote(disclaimer, middle.heading, Boolean(benefit));
  return {
    slots,
    title: toPlainBenefit(title),
    benefit,
    detail,
    /** "4.6 · Italian · $$ · 0.16 mi", or the offer's description. */
    summary: joinDetails(...SUMMARY_DETAILS.map(detail)) || middle.body,
    imageUrl: imageArea.image.assetUrl || leading.imageUrl || undefined,
    fallbackUrls: imageArea.image.fallbackUrls.length ? imageArea.image.fallbackUrls : leading.fallbackImageUrls,
  };
}

/** Puts the footnote's number on the chip that names the card's own benefit. */
export const withFootnote = <Chip extends { label: string }>(
  chips: readonly Chip[],
  { slots, benefit }: ReturnType<typeof useCardContent>,
) => chips.map((chip) => (chip.label === slots.chin.middle.heading ? { ...chip, label: benefit } : chip));

interface ImageProps {
  url?: string;
  /** Tried one after another when the picture fails. */
  fallbackUrls?: readonly string[];
  /** The width that it is shown at. */
  width: number;
  isLogo?: boolean;
  style: StyleProp<ImageStyle>;
}

const DEFAULT_FALLBACKS = [DEFAULT_IMAGE_URL];
const NO_FALLBACKS: string[] = [];
const COVER_LOGO_SIZE = 40;

/** The text beside it says what it shows. */
export function OfferImage({ url, fallbackUrls = DEFAULT_FALLBACKS, width, isLogo, style }: ImageProps) {
  const sources = [...(url ? [withMediaFill(url, isLogo)] : []), ...fallbackUrls];
  const [failed, setFailed] = useState<readonly string[]>([]);
  const uri = sources.find((source) => !failed.includes(source)) ?? sources.at(-1);
  const backgroundColor = useZelkTheme().newTheme.color['element/background/container'];
  // Where not even the last one came, it was the connection.
  const hasNone = uri !== undefined && failed.includes(uri);
  return (
    <>
      <CoreImage
        source={{ uri }}
        width={width}
        alt=""
        onError={() => uri && setFailed([...failed, uri])}
        // A mouse would otherwise drag the picture out of a card that is being swiped.
        draggable={false}
        style={[{ backgroundColor }, style]}
      />
      {hasNone && <PictureRetry onRetry={() => setFailed([])} />}
    </>
  );
}

/** The offer's logo, in the top right corner of its cover. */
export function CoverLogo({ offer }: Pick<PlxCardProps, 'offer'>) {
  const url = offer.displayConfig?.coverImageLogo;
  return url ? (
    <OfferImage url={url} fallbackUrls={NO_FALLBACKS} width={COVER_LOGO_SIZE} isLogo style={styles.logo} />
  ) : null;
}

const styles = StyleSheet.create({
  logo: {
    position: 'absolute',
    top: 12,
    right: 12,
    width: COVER_LOGO_SIZE,
    height: COVER_LOGO_SIZE,
    borderRadius: 10,
    overflow: 'hidden',
  },
});

export const pressStyles = StyleSheet.create({ pressed: { opacity: 0.85 } });
