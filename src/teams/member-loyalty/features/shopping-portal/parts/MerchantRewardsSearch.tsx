import { PressTarget } from '@kit/controls/press/PressTarget';
import { TextEntrySearch } from '@kit/controls/text-entries/TextEntrySearch';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { HorizontalScroller } from '@kit/layout/HorizontalScroller';
import { SearchCount } from '@kit/screen/SearchCount';
import { Box } from '@kit/styles/Box';
import { Label } from '@kit/typography/families';
import { StyleSheet } from 'react-native';
import { ClickEventName, rakutenLog } from '../events';
import { CATEGORIES } from '../texts';
import type { useMerchantRewardsSearch } from '../use-merchant-rewards-search';

interface BadgeProps {
  name: string;
  icon: IconToken;
  selected: boolean;
  onClick: () => void;
}

function CategoryBadge({ name, icon, selected, onClick }: BadgeProps) {
  const color = selected
    ? 'element/foreground/content/inverse/inverse-on-surface'
    : 'element/foreground/content/on-surface';
  return (
    <PressTarget aria-pressed={selected} onPress={onClick} reach={4} pressedStyle={styles.pressed}>
      <Box
        bg={selected ? 'element/background/inverse/inverse-surface' : 'element/background/container'}
        radius="radius-max"
        style={styles.badge}
      >
        <Icon token={icon} size="content-xs" color={color} />
        <Label.Sm color={color}>{name}</Label.Sm>
      </Box>
    </PressTarget>
  );
}

/** Finds stores by name or category. */
export function MerchantRewardsSearch({ search }: { search: ReturnType<typeof useMerchantRewardsSearch> }) {
  const { text, setText, category, setCategory, searchState, hasMore } = search;
  function choose(key: string) {
    rakutenLog('MerchantRewardsSearch').click(ClickEventName.CategoryBadgePressed, { category: key });
    setCategory(category === key ? undefined : key);
  }
  return (
    <Box gap="between-md">
      <TextEntrySearch
        label="Search stores"
        placeholder="Search stores"
        variant="simple"
        value={text}
        onChangeText={setText}
      />
      <SearchCount
        search={`${text.trim()} ${category}`}
        count={searchState.isLoading || searchState.isError ? undefined : searchState.data.length}
        hasMore={hasMore}
      />
      <HorizontalScroller style={styles.scroller} contentContainerStyle={styles.row}>
        {CATEGORIES.map(({ key, name, icon }) => (
          <CategoryBadge key={key} name={name} icon={icon} selected={key === category} onClick={() => choose(key)} />
        ))}
      </HorizontalScroller>
    </Box>
  );
}

const styles = StyleSheet.create({
  scroller: { marginHorizontal: -20 },
  row: { gap: 8, paddingHorizontal: 20 },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 36, paddingHorizontal: 14 },
  pressed: { opacity: 0.7 },
});
