import { ProgressiveRows } from '@app/shared/offers/ProgressiveRows';
import { CmsContentSheet } from '@app/teams/platform/features/content/sheet/CmsContentSheet';
import { useCmsContentSheet } from '@app/teams/platform/features/content/sheet/use-cms-content-sheet';
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { graphql } from '@core/services/content/graphql';
import type { SheetRecord } from '@core/services/content/records';
import { useContentQuery } from '@core/services/content/use-content-query';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, LinkRow, RowGroup } from '@kit/screen/rows';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { useState } from 'react';

interface ComplimentaryItem {
  campaignId: string;
  title: string;
  featuredSubText?: string | null;
  icon?: { iconPreview?: { url?: string | null } | null } | null;
  sheetId?: string | null;
}

const COMPLIMENTARY_ITEMS_QUERY = graphql<{ allComplimentaryItems: ComplimentaryItem[] }>(`
  query ComplimentaryItems($merchantId: String) {
    allComplimentaryItems(filter: { merchantId: { eq: $merchantId } }) {
      campaignId
      title
      featuredSubText
      icon { iconPreview { url } }
      sheetId
    }
  }
`);

/** How the member gets a complimentary item. */
export const COMPLIMENTARY_ITEM_REDEMPTION_SHEET_QUERY = graphql<{ sheet: SheetRecord | null }>(`
  query ComplimentaryItemRedemptionSheetQuery($id: ItemId) {
    sheet(filter: { id: { eq: $id } }) { ${SHEET_FRAGMENT} }
  }
`);

interface BannerProps {
  title: string;
  description: string;
  iconUrl?: string;
  onPress?: () => void;
}

function ComplimentaryItemBanner({ title, description, iconUrl, onPress }: BannerProps) {
  const { contentPrimary } = useZelkTheme();
  const row = {
    title,
    note: description,
    leading: iconUrl ? <CoreImageSvg uri={iconUrl} width={32} height={32} color={contentPrimary} /> : undefined,
  };
  return onPress ? <LinkRow {...row} onPress={onPress} /> : <ItemRow {...row} />;
}

function RedemptionSheet({ sheetId, onClosed }: { sheetId: string; onClosed: () => void }) {
  const { ref, isOpen } = useCmsContentSheet(true);
  const { data, loading, error, refetch } = useContentQuery(COMPLIMENTARY_ITEM_REDEMPTION_SHEET_QUERY, {
    variables: { id: sheetId },
    useCache: true,
  });
  const query = {
    currentData: data?.sheet ?? undefined,
    isError: error !== undefined,
    isSuccess: !loading && !error,
    isFetching: loading,
    error,
    refetch,
  };
  return (
    <CmsContentSheet {...data?.sheet} sheetRef={ref} isOpen={isOpen} closeSheet={onClosed}>
      <QueryView query={query} errorTitle="We couldn’t load how to get this" />
    </CmsContentSheet>
  );
}

export const useComplimentaryItems = (merchantId: string) =>
  useContentQuery(COMPLIMENTARY_ITEMS_QUERY, { variables: { merchantId }, useCache: true });

/** What the restaurant gives members for free. */
export function ComplimentaryItemBanners({ merchantId }: { merchantId: string }) {
  const { data } = useComplimentaryItems(merchantId);
  const [sheetId, setSheetId] = useState<string>();
  if (!data?.allComplimentaryItems.length) return null;
  return (
    <>
      <RowGroup title="On the house">
        <ProgressiveRows>
          {data.allComplimentaryItems.map((item) => (
            <ComplimentaryItemBanner
              key={`${item.campaignId}-${item.title}`}
              title={item.title}
              description={item.featuredSubText ?? ''}
              iconUrl={item.icon?.iconPreview?.url ?? undefined}
              onPress={item.sheetId ? () => setSheetId(item.sheetId ?? undefined) : undefined}
            />
          ))}
        </ProgressiveRows>
      </RowGroup>
      {sheetId && <RedemptionSheet sheetId={sheetId} onClosed={() => setSheetId(undefined)} />}
    </>
  );
}
