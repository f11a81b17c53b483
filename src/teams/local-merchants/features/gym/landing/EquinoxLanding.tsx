import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { useBriefWait } from '@core/services/utilities/use-brief-wait';
import { Deferred } from '@kit/layout/Deferred';
import { HeldBack, LoadingRows } from '@kit/screen/loading';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';
import { EquinoxClasses } from '../classes/EquinoxClasses';
import { useEquinoxBenefits, useEquinoxPromo } from '../content';
import { EquinoxProfileCard } from '../EquinoxProfileCard';
import { WithinEquinoxFlow } from '../flow/EquinoxFlowProvider';
import { EquinoxSignupBenefits } from '../parts/SignUpBenefits';
import { EquinoxPromotion } from '../promo';
import { ClubBrowser, useClubs } from './ClubCard';
import { EquinoxActionTiles } from './EquinoxActionTiles';

function Sections({ pageSize }: { pageSize?: number }) {
  const { navigateTo, navigateToModal } = useZelkNavigation();
  const clubs = useClubs(pageSize);
  const isLoadingPromo = useEquinoxPromo().isLoading;
  const isLoadingBenefits = useEquinoxBenefits().isLoading;
  const isWaiting = useBriefWait(clubs.isLoadingLocations || isLoadingPromo || isLoadingBenefits);
  return (
    <View style={styles.column}>
      <ClubBrowser
        {...clubs}
        onOpenClub={(merchantId) => navigateToModal('Merchant', { merchantId, useCatalogId: true })}
      />
      {/* The club and the promotion would push it away. As many rows keep the results below the page out of sight. */}
      <HeldBack isWaiting={isWaiting} placeholder={<LoadingRows count={12} />} gap="between-xl">
        <EquinoxActionTiles />
        <EquinoxProfileCard />
        <Deferred>
          <EquinoxPromotion />
          <EquinoxSignupBenefits />
          <EquinoxClasses />
          <RowGroup>
            <LinkRow icon="info-regular" title="About Equinox" onPress={() => navigateTo('EquinoxStudioPDP')} />
          </RowGroup>
        </Deferred>
      </HeldBack>
    </View>
  );
}

/**
 * The gym partner's own page: clubs, the member's standing, and classes. It stands among the results of the fitness
 * category and in a tab of its own. `pageSize`: how many clubs are asked for at a time.
 */
export default function EquinoxLanding({ pageSize }: { pageSize?: number } = {}) {
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <WithinEquinoxFlow>
        <Sections pageSize={pageSize} />
      </WithinEquinoxFlow>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ column: { gap: 20 } });
