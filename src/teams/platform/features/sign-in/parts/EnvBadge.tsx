import { selectIsDev, selectIsStaging } from '@core/features/app-config/selectors';
import { Paragraph } from '@kit/typography/CoreTypography';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';

/** Keeps testers from taking one environment for another. */
export function EnvBadge() {
  const isStaging = useSelector(selectIsStaging);
  const isDev = useSelector(selectIsDev);
  if (!isStaging && !isDev) return null;
  return (
    <Paragraph.Small negative style={styles.badge}>
      {isStaging ? 'STAGING' : 'DEV'}
    </Paragraph.Small>
  );
}

const styles = StyleSheet.create({ badge: { marginHorizontal: 24 } });
