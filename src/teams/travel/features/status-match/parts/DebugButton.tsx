import { USERVIEW, type UserView } from '@core/features/status-match/types';
import { Button } from '@kit/controls/buttons/Button';
import { StyleSheet, View } from 'react-native';

const VIEWS: (UserView | undefined)[] = Object.values(USERVIEW);

/** Steps the page through its views and back to the real one. For development builds; it sends nothing. */
export const DebugButton = ({ view, onChange }: { view?: UserView; onChange: (view?: UserView) => void }) => (
  <View style={styles.corner}>
    <Button
      content={`View: ${view ?? 'live'}`}
      size="XS"
      treatment="outline"
      onPress={() => onChange(VIEWS[VIEWS.indexOf(view) + 1])}
    />
  </View>
);

const styles = StyleSheet.create({ corner: { position: 'absolute', top: 0, right: 8, zIndex: 100 } });
