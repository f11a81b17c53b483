import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Deferred } from '@kit/layout/Deferred';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { StyleSheet, View } from 'react-native';
import { EquinoxClasses } from '../classes/EquinoxClasses';
import { EquinoxProfileCard } from '../EquinoxProfileCard';
import { WithinEquinoxFlow } from '../flow/EquinoxFlowProvider';
import { EquinoxSignupBenefits } from '../parts/SignUpBenefits';
import { EquinoxPromotion } from '../promo';
import { ClubBrowser } from './ClubCard';
import { EquinoxActionTiles } from './EquinoxActionTiles';

/**
 * The gym partner's own page: clubs, the member's standing, and classes. It stands among the results of the fitness
 * category and in a tab of its own. `pageSize`: how many clubs are asked for at a time.
 */
export default function EquinoxLanding({ pageSize }: { pageSize?: number }) {
  const { navigateTo, navigateToModal } = useZelkNavigation();
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <WithinEquinoxFlow>
        <View style={styles.column}>
          <ClubBrowser
            pageSize={pageSize}
            onOpenClub={(merchantId) => navigateToModal('Merchant', { merchantId, useCatalogId: true })}
          />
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
        </View>
      </WithinEquinoxFlow>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ column: { gap: 20 } });
