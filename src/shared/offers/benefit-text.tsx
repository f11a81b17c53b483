import { parseStrikethrough } from '@core/features/placements/offer-card';
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

/** `useApplyFootnote` appends it, and the parser drops whatever follows the marker. */
const footnoteOf = (text: string) => /[⁰¹²³⁴-⁹]+$/.exec(text)?.[0] ?? '';

/** For a text component: "Earn [STRIKE:2X|3X]" with the old value struck through, which screen readers pass over. */
export function toBenefitText(text: string): ReactNode {
  const parsed = parseStrikethrough(text);
  if (!parsed.hasStrikethrough) return text;
  return (
    <>
      {parsed.prefix && `${parsed.prefix} `}
      <Text aria-hidden style={styles.old}>
        {parsed.oldValue}
      </Text>
      {` ${parsed.newValue}${footnoteOf(text)}`}
    </>
  );
}

/** "3X points · 0.16 mi" */
export const withDetails = (benefit: string, ...details: (string | undefined)[]): ReactNode => (
  <>
    {toBenefitText(benefit)}
    {details
      .filter(Boolean)
      .map((detail) => ` · ${detail}`)
      .join('')}
  </>
);

/** For badges and labels, which take plain text: "Earn 3X". */
export function toPlainBenefit(text: string): string {
  const parsed = parseStrikethrough(text);
  if (!parsed.hasStrikethrough) return text;
  return `${parsed.prefix ? `${parsed.prefix} ` : ''}${parsed.newValue}${footnoteOf(text)}`;
}

const styles = StyleSheet.create({ old: { textDecorationLine: 'line-through' } });
