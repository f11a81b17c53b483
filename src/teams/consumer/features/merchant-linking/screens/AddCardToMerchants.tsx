import { legalTerms } from '@core/features/legal-documents/legal-terms';
import type { SwitchableMerchant } from '@core/features/wallet/knot';
import { useWallet } from '@core/features/wallet/WalletProvider';
import { openLink } from '@core/services/links/open-link';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Row } from '@kit/layout/Row';
import { Page } from '@kit/screen/Page';
import { SectionHeading } from '@kit/screen/SectionHeading';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { StyleSheet } from 'react-native';
import { PoweredBy } from '../../bank-linking/parts/PoweredBy';
import ZelkCardNotFoundScreen from '../../card-entry/screens/ZelkCardNotFound';
import { formatMerchants } from '../format-merchants';
import { MerchantBlock } from '../parts/MerchantBlock';
import { useMerchantLinking } from '../use-merchant-linking';
import { useMerchantList } from '../use-merchant-list';

function earningNote({ offers }: SwitchableMerchant): string | undefined {
  const multiplier = offers?.find(({ type }) => type === 'POINTS_MULTIPLIER')?.multiplier;
  return multiplier ? `${multiplier}X points` : undefined;
}

/** Makes the program's card the stored one at merchants, without typing its number there. */
export default function AddCardToMerchantsScreen({ route }: ScreenProps<'AddCardToMerchants'>) {
  const { zelkOwnerCard, zelkCards, loadingWallet, walletError, isIncomplete, refetchZelkWallet } = useWallet();
  const card = zelkCards.find(({ uuid }) => uuid === route.params?.cardId) ?? zelkOwnerCard;
  const { currentData, isLoading, error, refetch } = useMerchantList(card?.uuid);
  const { linkingId, link } = useMerchantLinking(card?.uuid, refetch);
  const { unlinked = [], linked = [] } = formatMerchants(currentData ?? []);
  const groups = [
    { title: 'Add your card', merchants: unlinked },
    { title: 'Adding your card', merchants: linked.filter(({ status }) => status === 'pending') },
    { title: 'Your card is on file', merchants: linked.filter(({ status }) => status === 'linked') },
  ].filter(({ merchants }) => merchants.length > 0);

  if (!card && !loadingWallet && !isIncomplete) return <ZelkCardNotFoundScreen route={{}} />;
  return (
    <Page
      testID="card-merchants"
      heading="Pay with your Zelk Card everywhere"
      description="Choose a merchant and sign in. We’ll make your card the default there."
    >
      {(isLoading || loadingWallet) && <Skeleton height={320} borderRadius={16} />}
      {(error || (!card && isIncomplete)) && !isLoading && !loadingWallet && !currentData?.length && (
        <ErrorState
          title="We couldn’t load merchants"
          text="Please try again."
          onRetry={card ? refetch : refetchZelkWallet}
          error={error ?? walletError}
        />
      )}
      {currentData && groups.length === 0 && !error && (
        <EmptyState icon="storefront-regular" title="No merchants yet" text="Check back soon." />
      )}
      {groups.map(({ title, merchants }) => (
        <Box key={title} gap="between-md">
          <SectionHeading title={title} />
          <Row alignItems="flex-start" style={styles.merchants}>
            {merchants.map((merchant) => (
              <MerchantBlock
                key={merchant.id}
                merchant={merchant}
                note={earningNote(merchant)}
                isLinking={linkingId === merchant.id}
                onLink={() => void link(merchant.id)}
              />
            ))}
          </Row>
        </Box>
      ))}
      <Box gap="between-xs">
        <PoweredBy partner="Knot" icon="arrows-clockwise-bold" />
        <Row style={styles.links}>
          <ButtonLink size="small" content="Earning terms" onPress={() => void openLink(legalTerms.EarningTerms)} />
          <ButtonLink
            size="small"
            content="Knot’s privacy policy"
            onPress={() => void openLink(legalTerms.KnotPrivacyPolicy)}
          />
        </Row>
      </Box>
    </Page>
  );
}

const styles = StyleSheet.create({
  merchants: { flexWrap: 'wrap', rowGap: 16, columnGap: '2%' },
  links: { gap: 16, flexWrap: 'wrap' },
});
