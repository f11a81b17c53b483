import { EQUINOX_TOUR_URL } from '@core/features/gym/constants';
import { type EquinoxSignUpStateValue, useEquinoxSignUpState } from '@core/features/gym/sign-up-state';
import type { MerchantEntity } from '@core/features/merchants/types';
import { openLink } from '@core/services/links/open-link';
import { navigate } from '@core/services/navigation/navigation-ref';
import { PressTarget } from '@kit/controls/press/PressTarget';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { Icon } from '@kit/icons/Icon';
import type { IconToken } from '@kit/icons/icon-token';
import { LoadingState } from '@kit/screen/loading';
import { createThemedStyleSheet, useThemedStyles } from '@kit/styles/themed-style-sheet';
import { Label } from '@kit/typography/families';
import { useWordsWidth } from '@kit/typography/larger-text';
import { View } from 'react-native';
import { useMerchantClub } from '../clubs';
import { WithinEquinoxFlow } from '../flow/EquinoxFlowProvider';
import { useIsSignedIn } from '../flow/use-is-signed-in';

type TileAction = 'signup' | 'link' | 'bookSpa' | 'bookTour' | 'getCredit' | 'checkIn' | 'manage';

interface ActionTile {
  action: TileAction;
  label: string;
  icon: IconToken;
}

const BOOK_SPA: ActionTile = { action: 'bookSpa', label: 'Book spa', icon: 'lotus-fill' };
const GET_CREDIT: ActionTile = { action: 'getCredit', label: 'Get credit', icon: 'zelk-points-fill' };
const MANAGE: ActionTile = { action: 'manage', label: 'Manage', icon: 'user-circle-fill' };

export const ACTION_TILES_CONFIG = {
  signup: [
    { action: 'signup', label: 'Sign up', icon: 'signature-regular' },
    BOOK_SPA,
    { action: 'bookTour', label: 'Book tour', icon: 'nav-arrow-fill' },
  ],
  link: [{ action: 'link', label: 'Link', icon: 'link-simple-regular' }, BOOK_SPA, GET_CREDIT],
  pending: [BOOK_SPA, GET_CREDIT],
  linked: [BOOK_SPA, GET_CREDIT, MANAGE],
  linkedNoCredit: [{ action: 'checkIn', label: 'Check in', icon: 'card-logo-zelk-fill' }, BOOK_SPA, MANAGE],
} satisfies Record<string, ActionTile[]>;

type TileState = Pick<EquinoxSignUpStateValue, 'linkStatusVariant' | 'memberDetails'>;

export function getActionTiles({ linkStatusVariant, memberDetails }: TileState): ActionTile[] {
  const hasNoCredit = linkStatusVariant === 'linked' && !memberDetails?.availableCredit;
  return ACTION_TILES_CONFIG[hasNoCredit ? 'linkedNoCredit' : linkStatusVariant];
}

const LEAST_TILE_WIDTH = 80;

interface ViewProps {
  tiles: readonly ActionTile[];
  onPress: (action: TileAction) => void;
  /** On a page of the container's own color. */
  isRaised?: boolean;
}

export function EquinoxActionTilesView({ tiles, onPress, isRaised = false }: ViewProps) {
  const styles = useThemedStyles(sheet);
  const minWidth = Math.max(LEAST_TILE_WIDTH, useWordsWidth());
  return (
    <View style={styles.tiles}>
      {tiles.map(({ action, label, icon }) => (
        <PressTarget
          key={action}
          role="button"
          accessibilityLabel={label}
          onPress={() => onPress(action)}
          style={[styles.tile, { minWidth }, isRaised && styles.raised]}
          pressedStyle={{ opacity: 0.7 }}
        >
          <Icon token={icon} size="content-md" />
          <Label.Sm numberOfLines={1}>{label}</Label.Sm>
        </PressTarget>
      ))}
    </View>
  );
}

export function EquinoxActionTilesSkeleton() {
  const styles = useThemedStyles(sheet);
  return (
    <LoadingState>
      <View style={styles.tiles}>
        {[0, 1, 2].map((index) => (
          <View key={`skeleton-tile-${index}`} style={styles.tile}>
            <Skeleton width={24} height={24} borderRadius={4} />
            <Skeleton width={60} height={14} borderRadius={4} />
          </View>
        ))}
      </View>
    </LoadingState>
  );
}

interface Props {
  merchant?: MerchantEntity;
}

function TilesOfMember({ merchant }: Props) {
  const gym = useEquinoxSignUpState();
  // Guests can't read the partner's clubs.
  const club = useMerchantClub(useIsSignedIn() ? merchant : undefined);
  if (!gym.isMemberDetailsSettled) return <EquinoxActionTilesSkeleton />;
  // The profile card beside the tiles says so and tries again.
  if (gym.hasFailed) return null;

  const actions: Record<TileAction, () => void> = {
    signup: gym.openSignUp,
    link: gym.connectMembership,
    // On a club's own page, the booking starts at that club.
    bookSpa: () => navigate('EquinoxSpaBookingScreen', { zelkLocationId: club?.zelkLocationId }),
    bookTour: () => void openLink(EQUINOX_TOUR_URL),
    // The credit goes to the linked account, so linking comes first.
    getCredit: gym.isLinked ? gym.openCreditSheet : gym.connectMembership,
    checkIn: gym.openPass,
    manage: gym.openManageSheet,
  };
  return <EquinoxActionTilesView tiles={getActionTiles(gym)} onPress={(action) => actions[action]()} />;
}

/** What the member can do at the gym partner now. */
export const EquinoxActionTiles = (props: Props) => (
  <WithinEquinoxFlow merchant={props.merchant}>
    <TilesOfMember {...props} />
  </WithinEquinoxFlow>
);

export default EquinoxActionTiles;

const sheet = createThemedStyleSheet({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: LEAST_TILE_WIDTH,
    minHeight: 66,
    gap: 4,
    paddingVertical: 10,
    paddingHorizontal: 8,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'theme:element/background/container',
  },
  raised: { backgroundColor: 'theme:element/background/surface' },
});
