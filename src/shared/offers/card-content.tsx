import { useApplyFootnote } from '@core/features/placements/footnotes';
import { DEFAULT_IMAGE_URL, withMediaFill } from '@core/features/placements/images';
import { usePlxSlotData } from '@core/features/placements/slots/slot-data';
import { CoreImage } from '@kit/images/CoreImage';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet } from 'react-native';
import type { PlxCardProps } from './types';

export const joinDetails = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' · ');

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
    title,
    benefit,
    detail,
    /** "Italian · $$ · 0.16 mi", or the offer's description. */
    summary: joinDetails(...['merchant', 'cuisine', 'priceRange', 'pricing', 'distance'].map(detail)) || middle.body,
    imageUrl: imageArea.image.assetUrl || leading.imageUrl || undefined,
  };
}

/** Puts the footnote's number on the chip that names the card's own benefit. */
export const withFootnote = <Chip extends { label: string }>(
  chips: readonly Chip[],
  { slots, benefit }: ReturnType<typeof useCardContent>,
) => chips.map((chip) => (chip.label === slots.chin.middle.heading ? { ...chip, label: benefit } : chip));

interface ImageProps {
  url?: string;
  fallbackUrl?: string;
  /** The width that it is shown at. */
  width: number;
  isLogo?: boolean;
  style: StyleProp<ImageStyle>;
}

/** The text beside it says what it shows. */
export function OfferImage({ url, fallbackUrl = DEFAULT_IMAGE_URL, width, isLogo, style }: ImageProps) {
  const [failedUrl, setFailedUrl] = useState<string>();
  const backgroundColor = useZelkTheme().newTheme.color['element/background/container'];
  return (
    <CoreImage
      source={{ uri: url && url !== failedUrl ? withMediaFill(url, isLogo) : fallbackUrl }}
      width={width}
      alt=""
      onError={() => setFailedUrl(url)}
      // A mouse would otherwise drag the picture out of a card that is being swiped.
      draggable={false}
      style={[{ backgroundColor }, style]}
    />
  );
}

export const pressStyles = StyleSheet.create({ pressed: { opacity: 0.85 } });
