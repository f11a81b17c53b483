import { buttonTypeOf } from '@app/teams/platform/features/content/sheet/button-type';
import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';
import { useContentQuery } from '@core/services/content/use-content-query';
import { CoreButton } from '@kit/controls/older/CoreButton';
import { LAYOUT } from '@kit/tokens/sizes';
import { zelkStorage } from '@platform/key-value/zelk-storage';
import { memo, useState } from 'react';
import { View } from 'react-native';

const PRELOAD_QUERY = graphql<{ allCatalogTabs: { id: string; preLoadContent?: SheetRecord[] | null }[] }>(`
  query PreloadTabContent {
    allCatalogTabs {
      id
      preLoadContent { ${SHEET_FRAGMENT} }
    }
  }
`);

export const usePreloadTabContent = () => useContentQuery(PRELOAD_QUERY, { useCache: true }).data;

const shownCount = (id: string) => zelkStorage.getNumber(id) ?? 0;

/** 24 points from the sheet's sides and 16 from its bottom, of which the sheet leaves most by itself. */
const CTA_INSET = {
  marginHorizontal: 24 - LAYOUT.body['margin-standard'],
  marginBottom: 16 - LAYOUT.rail['inset-bottom-horizontal'],
};

function PopUpCta({ ctaStyle, ctaText, onPress }: Pick<SheetRecord, 'ctaStyle' | 'ctaText'> & { onPress: () => void }) {
  return (
    <View style={CTA_INSET}>
      <CoreButton type={buttonTypeOf(ctaStyle)} label={ctaText || 'Close'} size="large" onPress={onPress} />
    </View>
  );
}

/** A sheet that opens by itself until it has been dismissed `maxDisplayTimes` times. */
export function PopUp(record: SheetRecord) {
  const { id, maxDisplayTimes } = record;
  const [startsOpen] = useState(() => Boolean(id) && (!maxDisplayTimes || shownCount(id) < maxDisplayTimes));
  const { ref, isOpen, close } = useCmsContentSheet(startsOpen);
  if (!startsOpen) return null;
  function dismiss() {
    zelkStorage.setNumber(id, shownCount(id) + 1);
    close();
  }
  return (
    <CmsContentSheet
      {...record}
      sheetRef={ref}
      isOpen={isOpen}
      closeSheet={dismiss}
      customCta={<PopUpCta {...record} onPress={dismiss} />}
    />
  );
}

/** The pop-ups that the editors have scheduled for a tab. */
export const PreloadTabContent = memo(function PreloadTabContent({ tabId }: { tabId: string }) {
  const tab = usePreloadTabContent()?.allCatalogTabs?.find(({ id }) => id === tabId);
  return tab?.preLoadContent
    ?.filter(({ _modelApiKey, sheetType }) => _modelApiKey === 'sheet' && sheetType === 'POP_UP_MODAL')
    .map((record) => <PopUp key={record.id} {...record} />);
});
