import type { StyleProp, ViewStyle } from 'react-native';
import { PoweredBy } from './parts/PoweredBy';

/** Names the partner beside whatever opens its kit. */
export const PlaidLogo = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <PoweredBy partner="Plaid" icon="link-simple-bold" style={style} />
);
