import type { ConciergeSearchResult } from '@core/features/concierge/types';
import { decodeHtmlEntities } from '@core/services/text/html-entities';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { triggerHaptic } from '@platform/haptics';
import type { ReactNode } from 'react';
import { type DimensionValue, StyleSheet, View } from 'react-native';
import { IconTile } from '../cards/ConciergeCard';
import { getCategoryIconToken, getCategoryIconTokenWithDefault } from '../category-icons';
import { useConciergeContextualSummary } from '../hooks/conversation';
import { BOLD_STYLE } from '../message/text';

const LINE_HEIGHT = 16;
const LINE_GAP = 4;
const BOLD = /\*\*(.+?)\*\*|<b>(.+?)<\/b>/;

/** The words that matched the search are bold. Any other markup stays plain text. */
export function ExtractiveSummaryMarkdown({ text }: { text: string }) {
  // `split` gives the text before each match, then the match's two groups.
  const runs = decodeHtmlEntities(text)
    .split(BOLD)
    .map((run, index) =>
      index % 3 === 0 ? (
        run
      ) : (
        <Secondary.Xs key={index} style={BOLD_STYLE}>
          {run}
        </Secondary.Xs>
      ),
    );
  return <Secondary.Xs numberOfLines={1}>{runs}</Secondary.Xs>;
}

export function ContextualSummary({
  summary,
  isLoading,
  numberOfLines = 1,
}: {
  summary?: string;
  isLoading?: boolean;
  numberOfLines?: number;
}) {
  if (!summary && !isLoading) return null;
  const lines = Array.from({ length: numberOfLines }, (_, line) => line);
  return (
    <View style={{ minHeight: numberOfLines * LINE_HEIGHT + (numberOfLines - 1) * LINE_GAP }}>
      <Secondary.Xs numberOfLines={numberOfLines}>{summary}</Secondary.Xs>
      {isLoading && (
        <View style={styles.summarySkeleton}>
          {lines.map((line) => (
            <Skeleton key={line} width="100%" height={LINE_HEIGHT} />
          ))}
        </View>
      )}
    </View>
  );
}

interface ItemProps {
  item: ConciergeSearchResult;
  onPress: (item: ConciergeSearchResult) => void;
}

function ResultRow({ item, onPress, icon, children }: ItemProps & { icon: string; children: ReactNode }) {
  function press() {
    triggerHaptic('impactLight');
    onPress(item);
  }
  return (
    <PressTarget role="button" onPress={press} style={styles.row} pressedStyle={styles.pressed}>
      <IconTile icon={icon} imageUrl={item.imageUrl} size={48} />
      <Box flex={1}>
        <Strong.Xxs numberOfLines={1}>{item.name}</Strong.Xxs>
        {children}
      </Box>
    </PressTarget>
  );
}

export function RouteResultItem({ item, onPress }: ItemProps) {
  const icon = item.resultType === 'action' ? 'sparkle-fill' : getCategoryIconToken(item.category, 'compass-fill');
  return (
    <ResultRow item={item} onPress={onPress} icon={icon}>
      <Secondary.Xs numberOfLines={2}>{item.description}</Secondary.Xs>
    </ResultRow>
  );
}

interface MerchantItemProps extends ItemProps {
  summaryKey: string;
  isSummaryLoading?: boolean;
}

/** Says why the merchant fits the search once that is known. */
export function MerchantResultItem({ item, onPress, summaryKey, isSummaryLoading }: MerchantItemProps) {
  const summary = useConciergeContextualSummary(summaryKey);
  const isLoading = isSummaryLoading && !summary;
  return (
    <ResultRow item={item} onPress={onPress} icon={getCategoryIconTokenWithDefault(item.category)}>
      <ContextualSummary summary={isLoading ? undefined : (summary ?? item.description)} isLoading={isLoading} />
      {item.extractiveSummary ? <ExtractiveSummaryMarkdown text={item.extractiveSummary} /> : null}
    </ResultRow>
  );
}

function RowSkeleton({ titleWidth, noteWidth }: { titleWidth: DimensionValue; noteWidth: DimensionValue }) {
  return (
    <View style={styles.row}>
      <Skeleton width={48} height={48} borderRadius={10} />
      <Box flex={1} gap="between-2xs">
        <Skeleton width={titleWidth} height={20} />
        <Skeleton width={noteWidth} height={16} />
      </Box>
    </View>
  );
}

const NOTE_WIDTHS: Record<number, DimensionValue> = { 1: '80%', 2: '70%' };

export const MerchantResultItemSkeleton = ({ variant = 1 }: { variant?: number }) => (
  <RowSkeleton titleWidth="60%" noteWidth={NOTE_WIDTHS[variant] ?? '75%'} />
);

export const SearchResultItemSkeleton = () => <RowSkeleton titleWidth="70%" noteWidth="90%" />;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 76 },
  pressed: { opacity: 0.7 },
  summarySkeleton: { ...StyleSheet.absoluteFill, gap: LINE_GAP },
});
