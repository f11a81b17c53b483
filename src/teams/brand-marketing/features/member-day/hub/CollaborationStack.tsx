import { StackOfCardsCarousel } from '@app/shared/offers/StackOfCardsCarousel';
import { useStackOfCardsAnimation } from '@app/shared/offers/use-stack-of-cards-animation';
import { trackVelloraTab } from '@core/features/member-day/events';
import type { CollaborationRecord } from '@core/features/member-day/types';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Icon } from '@kit/icons/Icon';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { LAYOUT } from '@kit/tokens/sizes';
import { Heading, Label } from '@kit/typography/families';
import { SpokenMessage } from '@kit/typography/SpokenMessage';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { BenefitCard, CardContent } from '../collaboration/cards';
import { useGetCollaborationsQuery } from '../requests';
import { filterDisplayCardsByPlacement, formatCollaborationMonth, sortCollaborations } from '../rules';

function Arrow({ side, label, onPress }: { side: 'left' | 'right'; label: string; onPress?: () => void }) {
  return (
    <PressTarget
      aria-label={label}
      isDisabled={!onPress}
      onPress={onPress}
      reach={12}
      style={[styles.arrow, !onPress && styles.atEnd]}
    >
      <Icon token={`caret-${side}-bold`} size="content-xs" />
    </PressTarget>
  );
}

interface MonthChipProps {
  date?: string;
  onEarlier?: () => void;
  onLater?: () => void;
}

/** Keeps its width from month to month. */
const MonthChip = ({ date, onEarlier, onLater }: MonthChipProps) => (
  <Box bg="element/background/container" radius="radius-max" style={styles.chip}>
    <Arrow side="left" label="Earlier month" onPress={onEarlier} />
    <Label.Md style={styles.month} maxFontSizeMultiplier={1.2}>
      {formatCollaborationMonth(date, 'MMM')}
    </Label.Md>
    <Label.Md tabular style={styles.year} maxFontSizeMultiplier={1.2}>
      {formatCollaborationMonth(date, 'YYYY')}
    </Label.Md>
    <Arrow side="right" label="Later month" onPress={onLater} />
  </Box>
);

function StackCard({ collaboration, isFront }: { collaboration: CollaborationRecord; isFront: boolean }) {
  const { navigateTo } = useZelkNavigation();
  const { id, collaboratorName = 'Vellora' } = collaboration;
  return (
    <PressTarget
      aria-hidden={!isFront}
      isInteractive={isFront}
      onPress={() => navigateTo('Collaboration', { collaborationId: id })}
      style={StyleSheet.absoluteFill}
    >
      <View aria-hidden style={StyleSheet.absoluteFill}>
        <CardContent collaboration={collaboration} />
      </View>
      <ThemeProvider colorOptions={{ context: 'vellora', mode: 'dark' }}>
        <View style={styles.text}>
          <LinearGradient colors={SCRIM} locations={[0, 0.4, 1]} style={StyleSheet.absoluteFill} />
          <Label.Sm>Vellora® with</Label.Sm>
          <Heading.Md isHeading={false}>{collaboratorName}</Heading.Md>
        </View>
      </ThemeProvider>
    </PressTarget>
  );
}

function Stack({ collaborations }: { collaborations: CollaborationRecord[] }) {
  const animation = useStackOfCardsAnimation(collaborations.length);
  const { frontIndex, goNewer, goOlder } = animation;
  const front = collaborations[frontIndex];
  const cards = filterDisplayCardsByPlacement(front?.displayCards, 'VELLORA_DROPS');

  const select = (go: () => void) => () => {
    trackVelloraTab('SELECTED_MONTH');
    go();
  };

  return (
    <Box gap="between-md">
      <View style={styles.head}>
        <Heading.Sm>Made with friends</Heading.Sm>
        <Secondary.Sm style={styles.centered}>A new guest every month</Secondary.Sm>
        <MonthChip
          date={front?.startDate}
          onEarlier={frontIndex < collaborations.length - 1 ? select(goOlder) : undefined}
          onLater={frontIndex > 0 ? select(goNewer) : undefined}
        />
      </View>
      {front && (
        <SpokenMessage
          id={front.id}
          text={`${formatCollaborationMonth(front.startDate, 'MMMM YYYY')}: ${front.collaboratorName ?? 'Vellora'}`}
        />
      )}
      <View style={styles.stack}>
        <StackOfCardsCarousel
          items={collaborations}
          keyExtractor={({ id }) => id}
          animation={animation}
          hasArrows={false}
          renderItem={({ item, isFront }) => <StackCard collaboration={item} isFront={isFront} />}
        />
      </View>
      {cards.length > 0 && (
        <HorizontalScroller key={front?.id} style={styles.bleed} contentContainerStyle={styles.cards}>
          {cards.map((card) => (
            <BenefitCard key={card.id} card={card} />
          ))}
        </HorizontalScroller>
      )}
    </Box>
  );
}

/** The guest brands, month by month. An extra on its page, so nothing shows while they load or can't be loaded. */
export function CollaborationStack() {
  const { data } = useGetCollaborationsQuery();
  return data?.length ? <Stack collaborations={sortCollaborations(data)} /> : null;
}

const SCRIM = ['#00000000', '#00000099', '#000000CC'] as const;
const MARGIN = LAYOUT.body['margin-standard'];

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: 4 },
  centered: { textAlign: 'center' },
  chip: { flexDirection: 'row', alignItems: 'center', gap: 4, padding: 4, marginTop: 8 },
  arrow: { padding: 8 },
  atEnd: { opacity: 0.35 },
  month: { minWidth: 32, textAlign: 'center' },
  year: { minWidth: 36, textAlign: 'center' },
  stack: { marginHorizontal: -MARGIN, marginBottom: -40, overflow: 'hidden' },
  text: { position: 'absolute', right: 0, bottom: 0, left: 0, padding: 20, paddingTop: 64 },
  bleed: { marginHorizontal: -MARGIN },
  cards: { gap: 12, paddingHorizontal: MARGIN },
});
