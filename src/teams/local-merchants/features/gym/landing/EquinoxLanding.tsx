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

interface Props {
  /** "page" fills a screen of its own; "cards" stands among the rows of a list. */
  layout?: 'page' | 'cards';
  /** How many clubs are asked for at a time. */
  pageSize?: number;
}

/** The gym partner's own page: clubs, the member's standing, and classes. */
export function EquinoxLanding({ layout = 'page', pageSize }: Props) {
  const { navigateTo, navigateToModal } = useZelkNavigation();
  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <WithinEquinoxFlow>
        <View style={[styles.column, layout === 'page' && styles.page]}>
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

/** Among the results of the fitness category. */
export const EquinoxLandingBlock = () => <EquinoxLanding layout="cards" />;
export default EquinoxLandingBlock;

const styles = StyleSheet.create({
  column: { gap: 20 },
  page: { paddingHorizontal: 20, paddingBottom: 100 },
});
