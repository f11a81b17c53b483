/*
 * Turns the content team's blocks into the rows, hero cards and article sections of the home feed.
 * The member's checklist is read once at the top and handed down, so that all sections judge
 * progress by the same state. Each section first drops what can't be opened, needs a newer app or
 * has unknown progress, and then decides whether to show placeholders, items or nothing. An item
 * that remains opens either a link or a sheet.
 */
import { BenefitThumbnail } from '@app/shared/loyalty/BenefitBlock';
import { useChecklist } from '@app/teams/consumer/features/getting-started/use-checklist';
import { isBelowVersion } from '@core/features/app-config/rules';
import { getAppVersion } from '@core/services/config/platform-facts';
import type {
  ChecklistItemRecord,
  DisplayBlockRecord,
  HeroRecord,
  SheetRecord,
  TileRecord,
  ZfyEditorialRecord,
  ZfySectionRecord,
} from '@core/services/content/records';
import { openLink } from '@core/services/links/open-link';
import { lazyPart } from '@core/services/navigation/lazy-screen';
import { useDateCountDown } from '@core/services/time/use-date-count-down';
import { Badge } from '@kit/controls/badges/Badge';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { InteractiveRow } from '@kit/controls/rows/InteractiveRow';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { CoreImage } from '@kit/images/CoreImage';
import { LoadingRows } from '@kit/screen/loading';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { RADIUS } from '@kit/tokens/sizes';
import { Heading, Label } from '@kit/typography/families';
import { useIsWidestText } from '@kit/typography/larger-text';
import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openableAddress, openableLink } from '../../content/cms-route';
import { ArticleSection } from './ArticleSection';

type Item = NonNullable<ZfySectionRecord['content']>[number];

/**
 * Loaded apart from the feed, as the sheet's code is needed only after a press on a tile that has
 * one.
 */
const FeedSheet = lazyPart(() => import('./FeedSheet'));

const linkOf = (item: Item) => {
  if (item._modelApiKey === 'tile') return openableLink((item as TileRecord).link);
  if (item._modelApiKey === 'hero') {
    const { cta, ctaUrl } = item as HeroRecord;
    // The route comes first, and the plain address is used only if the route gives no link.
    return openableLink(cta) ?? openableAddress(ctaUrl);
  }
  return openableLink((item as ChecklistItemRecord).ctaRoute);
};

const sheetOf = (item: Item) => {
  // Only tiles can carry a sheet. It sits in the same field as a link, so the record's own kind
  // tells them apart.
  const link = item._modelApiKey === 'tile' ? (item as TileRecord).link : null;
  return link?._modelApiKey === 'sheet' ? (link as SheetRecord) : undefined;
};

type Checklist = ReturnType<typeof useChecklist>;

const isChecklistItem = (item: Item) => item._modelApiKey === 'checklist_item';

/**
 * Undefined means that there is no progress to speak of, which is different from a step that is
 * not done. The section's finished check relies on that difference.
 */
const progressOf = (item: Item, checklist: Checklist) =>
  isChecklistItem(item) ? checklist.findProgress(linkOf(item) ?? '') : undefined;

function HeroCard({ hero, link }: { hero: HeroRecord; link: string }) {
  // The card is wide and low: the nearly square picture for phones would lose its top and bottom.
  const picture = hero.background ?? hero.backgroundMobile;
  return (
    <PressTarget onPress={() => void openLink(link)} pressedStyle={styles.pressed} style={styles.hero}>
      {picture && (
        <CoreImage source={{ uri: picture.responsiveImage?.src ?? picture.url }} style={styles.picture} alt="" />
      )}
      <Box gap="between-3xs">
        {hero.badge && <Badge size="small" color="secondary" content={hero.badge} style={styles.badge} />}
        <Label.Lg weight="emphasis">{hero.title}</Label.Lg>
        <Secondary.Sm>{hero.description}</Secondary.Sm>
        {hero.ctaText && <Label.Sm color="visual/accent/accent-primary">{hero.ctaText}</Label.Sm>}
        {hero.disclaimer && <Secondary.Xs>{hero.disclaimer}</Secondary.Xs>}
      </Box>
    </PressTarget>
  );
}

function Countdown({ title, until }: { title: string | null; until: string }) {
  const { hasCountdown, formattedCountdown } = useDateCountDown(until);
  // Without a countdown the title goes too, since it would introduce nothing.
  if (!hasCountdown) return null;
  return (
    <Label.Xs color="action/foreground/content/context">
      {[title, formattedCountdown.trim()].filter(Boolean).join(' ')}
    </Label.Xs>
  );
}

interface ItemRowProps {
  item: Exclude<Item, HeroRecord>;
  icon?: IconToken;
  /** Replaces the item's own. */
  title?: string;
  isDone?: boolean;
  onPress: () => void;
}

function ItemIcon({ item, icon, isDone }: Pick<ItemRowProps, 'item' | 'icon' | 'isDone'>) {
  const { icon: uploaded, iconLink } = item as Partial<TileRecord>;
  // The check mark wins over the step's icon and any uploaded picture.
  if (isDone) return <Thumbnail icon="check-bold" iconColor="validation/foreground/content/success" />;
  // An empty name turns into undefined, so that it counts as no icon and not as one without a
  // name.
  return <BenefitThumbnail token={icon ?? (iconLink?.derizName || undefined)} url={uploaded?.url} />;
}

function ItemRow({ item, icon, title, isDone, onPress }: ItemRowProps) {
  const { badgeText, countdownDateTime, countdownTitle = null } = item as Partial<TileRecord>;
  // With the widest text the leading icon is left out, to give the words the full width of the
  // row.
  const isWidestText = useIsWidestText();
  return (
    <InteractiveRow
      leading={!isWidestText && <ItemIcon item={item} icon={icon} isDone={isDone} />}
      middle={
        <Box gap="between-3xs">
          <View style={styles.itemTitle}>
            <Label.Md weight="emphasis">{title ?? item.title}</Label.Md>
            {badgeText && <Badge size="XS" color="secondary" content={badgeText} />}
          </View>
          <Secondary.Xs>{isDone ? 'Done' : item.description}</Secondary.Xs>
          {countdownDateTime && <Countdown title={countdownTitle} until={countdownDateTime} />}
        </Box>
      }
      trailing={<Icon token="caret-right-regular" size="content-xs" color={SECONDARY_COLOR} />}
      onPress={onPress}
    />
  );
}

function SheetRow({ tile, sheet }: { tile: TileRecord; sheet: SheetRecord }) {
  // Counts presses instead of keeping an open flag. The sheet is open from its first render, so a
  // new key on each press mounts a fresh one, and a sheet that was closed opens again. At 0
  // nothing is mounted and its code isn't loaded.
  const [timesOpened, setTimesOpened] = useState(0);
  return (
    <>
      <ItemRow item={tile} onPress={() => setTimesOpened(timesOpened + 1)} />
      {timesOpened > 0 && (
        <Suspense fallback={null}>
          <FeedSheet key={timesOpened} sheet={sheet} />
        </Suspense>
      )}
    </>
  );
}

function FeedItem({ item, checklist }: { item: Item; checklist: Checklist }) {
  // The sheet is looked for before the link, because a tile with a sheet needs no address to be of
  // use.
  const sheet = sheetOf(item);
  if (sheet) return <SheetRow tile={item as TileRecord} sheet={sheet} />;
  const link = linkOf(item);
  if (!link) return null;
  if (item._modelApiKey === 'hero') return <HeroCard hero={item as HeroRecord} link={link} />;
  // Progress may bring its own link, which then replaces the item's. The rest, such as the title,
  // the icon and whether it is done, goes to the row as it is. Items without progress keep their
  // own values.
  const { link: nextLink = link, ...progress } = progressOf(item, checklist) ?? {};
  return <ItemRow item={item as Exclude<Item, HeroRecord>} {...progress} onPress={() => void openLink(nextLink)} />;
}

/** Heroes may announce what only a newer version of the app has. */
const needsNewerApp = (item: Item) => {
  // For items other than heroes this is false, and a hero without a minimum version passes as
  // well.
  const minimum = item._modelApiKey === 'hero' && (item as HeroRecord).minimumAppVersion;
  return Boolean(minimum) && isBelowVersion(getAppVersion, minimum as string);
};

function FeedSection({ section, checklist }: { section: ZfySectionRecord; checklist: Checklist }) {
  // Finished steps would show as open while nobody knows of them.
  const items = (section.content ?? []).filter(
    (item) =>
      !needsNewerApp(item) && !(checklist.isUnknown && isChecklistItem(item)) && (sheetOf(item) ?? linkOf(item)),
  );
  // Placeholders are shown only where a step is among the items, so sections without steps don't
  // wait for the checklist.
  const isLoading = checklist.isLoading && items.some(isChecklistItem);
  const progress = items.map((item) => progressOf(item, checklist)?.isDone);
  // Steps without progress count neither way: true, true and undefined is finished, while true,
  // false and undefined is not. A list with no known progress at all stays, and so does one that
  // mixes steps with tiles or heroes.
  const isFinished = items.every(isChecklistItem) && progress.includes(true) && !progress.includes(false);
  // A finished checklist goes away, like an empty section.
  if (items.length === 0 || isFinished) return null;
  return (
    <View>
      {section.showTitle && section.title && <Heading.Sm style={styles.title}>{section.title}</Heading.Sm>}
      {isLoading ? (
        <LoadingRows count={items.length} />
      ) : (
        items.map((item) => <FeedItem key={item.id} item={item} checklist={checklist} />)
      )}
    </View>
  );
}

/** What the content team has put on the home feed, as far as this version can lead there. */
export function HomeFeed({ blocks = [] }: { blocks?: DisplayBlockRecord[] }) {
  const checklist = useChecklist();
  // A block without sections adds nothing. The blocks leave no trace in the layout, as their
  // sections are joined into one list in the order given.
  const sections = blocks.flatMap((block) => block.sections ?? []);
  return sections.map((section) => {
    if (section._modelApiKey === 'zfy_section')
      return <FeedSection key={section.id} section={section as ZfySectionRecord} checklist={checklist} />;
    if (section._modelApiKey === 'zfy_editorial')
      return <ArticleSection key={section.id} section={section as ZfyEditorialRecord} />;
    // A kind of section that a later version draws.
    return null;
  });
}

/**
 * The title row may wrap, so a badge that doesn't fit moves below the title, 2 points apart, and
 * doesn't squeeze it.
 */
const styles = StyleSheet.create({
  title: { marginBottom: 8 },
  itemTitle: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2 },
  badge: { alignSelf: 'flex-start' },
  pressed: { opacity: 0.7 },
  hero: { gap: 10, borderRadius: RADIUS['radius-lg'] },
  picture: { width: '100%', aspectRatio: 1.9, borderRadius: RADIUS['radius-lg'], overflow: 'hidden' },
});
