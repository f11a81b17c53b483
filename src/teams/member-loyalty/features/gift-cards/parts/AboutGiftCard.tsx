import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { USE_TITLES } from '../texts';
import { useGiftCardRedemptionInstructions } from '../use-gift-card-content';

interface TruncatableProps {
  label: ReactNode;
  text: string;
  allowTruncate: boolean;
  maxLength: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Cuts between two words. */
export function truncateText(text: string, maxLength: number): string {
  if (text.length <= maxLength) return text;
  const cut = text.lastIndexOf(' ', maxLength);
  return `${text.slice(0, cut > 0 ? cut : maxLength).replace(/[\s,.;:]+$/, '')}…`;
}

export function TruncatableMarkdown({ label, text, allowTruncate, maxLength, containerStyle }: TruncatableProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const isLong = allowTruncate && text.length > maxLength;
  return (
    <View style={containerStyle}>
      {label}
      <Markdown>{isLong && !isExpanded ? truncateText(text, maxLength) : text}</Markdown>
      {isLong && (
        <View style={styles.link}>
          <ButtonLink
            content={isExpanded ? 'Show less' : 'Read more'}
            aria-expanded={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
          />
        </View>
      )}
    </View>
  );
}

interface AboutProps {
  heading: string;
  description: string;
  allowTruncate?: boolean;
}

export const AboutGiftCard = ({ heading, description, allowTruncate = true }: AboutProps) => (
  <TruncatableMarkdown
    label={<Heading.Sm style={styles.heading}>About {heading}</Heading.Sm>}
    text={description}
    allowTruncate={allowTruncate}
    maxLength={80}
    containerStyle={styles.about}
  />
);

/** How a brand's cards are used, with the small print. */
export function GiftCardInstructions({ brandId }: { brandId: string }) {
  const { giftCardBrandData: brand, showContent } = useGiftCardRedemptionInstructions({ brandId });
  if (!showContent) return null;
  const uses = (Object.keys(USE_TITLES) as (keyof typeof USE_TITLES)[]).filter((use) => brand[use]);
  return (
    <Box gap="between-md">
      {uses.length > 0 && (
        <RowGroup title="How to use it">
          {uses.map((use) => (
            <View key={use} style={styles.use}>
              <Strong.Xxs>{USE_TITLES[use]}</Strong.Xxs>
              <Secondary.Sm>{brand[use]}</Secondary.Sm>
            </View>
          ))}
        </RowGroup>
      )}
      <Secondary.Xs>{[brand.redemptionDisclaimer, brand.terms].filter(Boolean).join(' ')}</Secondary.Xs>
    </Box>
  );
}

const styles = StyleSheet.create({
  heading: { marginBottom: 16 },
  about: { marginBottom: 20 },
  link: { alignSelf: 'flex-start' },
  use: { paddingVertical: 14, gap: 2 },
});
