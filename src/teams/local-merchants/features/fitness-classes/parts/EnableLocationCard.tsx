import { useLocationPermissionGranted } from '@core/features/fitness/partner-classes';
import { LocationCategories } from '@core/features/location/types';
import { requestLocationPermission } from '@core/features/permissions/requests';
import { useAppDispatch } from '@core/features/store/hooks';
import { Button } from '@kit/controls/buttons/Button';
import { Icon } from '@kit/icons/Icon';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useWordsWidth } from '@kit/typography/larger-text';
import { showAlert } from '@platform/alert';
import { openSettings } from '@platform/links';
import { isPositionAllowed } from '@platform/location/types';
import { StyleSheet } from 'react-native';

/** Asks for the member's position; nothing once it is known. */
export function EnableLocationCard({
  title = 'Enable location services to find classes near you',
}: {
  title?: string;
}) {
  const dispatch = useAppDispatch();
  const minWidth = useWordsWidth();
  if (useLocationPermissionGranted()) return null;

  async function turnOn() {
    const access = await dispatch(requestLocationPermission(LocationCategories.fitness))
      .unwrap()
      .catch(() => undefined);
    if (!access || isPositionAllowed(access)) return;
    showAlert('Location access required', 'In order to filter by distance, please enable location permissions', [
      { text: 'Update Permission', onPress: () => void openSettings() },
      { text: 'Cancel', isCancel: true },
    ]);
  }

  return (
    <Box
      bg="element/background/container-lowest"
      borderColor="element/foreground/contour/outline-alternate"
      radius="radius-md"
      style={styles.row}
    >
      <Icon token="crosshair-regular" size="content-sm" color={SECONDARY_COLOR} />
      <Secondary.Sm style={[styles.title, { minWidth }]}>{title}</Secondary.Sm>
      <Button content="Turn on" size="small" onPress={() => void turnOn()} />
    </Box>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 16,
    minHeight: 56,
    marginVertical: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
  },
  title: { flex: 1 },
});
