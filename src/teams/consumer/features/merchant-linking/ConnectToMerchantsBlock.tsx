import { legalTerms } from '@core/features/legal-documents/legal-terms';
import { openDocument } from '@core/features/legal-documents/open-document';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { SearchCount } from '@kit/screen/SearchCount';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { formatMerchants } from './format-merchants';
import { MerchantBlock } from './parts/MerchantBlock';
import { useMerchantLinking } from './use-merchant-linking';
import { useMerchantList } from './use-merchant-list';

interface Props {
  /** The card to put on file, if not the member's own one. */
  cardId?: string;
  isOnboarding?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Merchants at which the program's card can become the one on file. Only for members who have the card. */
export function ConnectToMerchantsBlock({ cardId, isOnboarding = false, containerStyle }: Props) {
  const { borderOpaque } = useZelkTheme();
  const { navigateTo } = useZelkNavigation();
  const { zelkOwnerCard } = useWallet();
  const id = cardId ?? zelkOwnerCard?.uuid;
  const [isExpanded, setIsExpanded] = useState(false);
  const { currentData, isLoading, refetch } = useMerchantList(id);
  const { linkingId, link } = useMerchantLinking(id, refetch);
  const { merchants = [], totalCount = 0 } = formatMerchants(currentData, true, isExpanded);
  const onFileCount = currentData?.filter(({ status }) => status === 'linked').length ?? 0;
  if (!id || (!isLoading && merchants.length === 0)) return null;

  return (
    <View style={[styles.container, { borderColor: borderOpaque }, containerStyle]} testID="connect-merchants">
      <Box gap="between-3xs">
        <Heading.Xs>Put your Zelk Card on file</Heading.Xs>
        <Secondary.Sm>
          {isOnboarding || onFileCount === 0
            ? 'Choose a merchant and sign in. We’ll make your card the default there.'
            : `On file at ${onFileCount} of ${totalCount} merchants`}
        </Secondary.Sm>
      </Box>
      {isLoading && <Skeleton height={204} borderRadius={12} />}
      <View style={styles.merchants}>
        {merchants.map((merchant) => (
          <MerchantBlock
            key={merchant.id}
            merchant={merchant}
            isLinking={linkingId === merchant.id}
            onLink={() => void link(merchant.id)}
          />
        ))}
      </View>
      {/* “Show more” makes way for the rest. */}
      <SearchCount search={String(isExpanded)} count={currentData && merchants.length} />
      <Box flexDirection="row" flexWrap="wrap" columnGap="between-lg">
        {isOnboarding && !isExpanded && totalCount > merchants.length && (
          <ButtonLink size="small" content="Show more" onPress={() => setIsExpanded(true)} />
        )}
        {!isOnboarding && (
          <ButtonLink
            size="small"
            content="All merchants"
            onPress={() => navigateTo('AddCardToMerchants', { cardId: id })}
          />
        )}
        <ButtonLink size="small" content="Earning terms" onPress={() => void openDocument(legalTerms.EarningTerms)} />
        <ButtonLink
          size="small"
          content="Knot’s privacy policy"
          onPress={() => void openDocument(legalTerms.KnotPrivacyPolicy)}
        />
      </Box>
    </View>
  );
}

/** The same on the getting-started page, as wide as the page. */
export const KnotLinking = () => <ConnectToMerchantsBlock isOnboarding containerStyle={styles.onPage} />;

const styles = StyleSheet.create({
  container: { borderWidth: 1, borderRadius: 12, padding: 20, gap: 16 },
  onPage: { borderWidth: 0, marginTop: 16, marginHorizontal: -20 },
  merchants: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12, columnGap: '2%' },
});
