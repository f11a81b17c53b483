import { Body } from '@kit/typography/families';
import { ScrollView } from 'react-native';
import { columnStyles } from '../parts/Column';

export function LocalMerchantsRoute() {
  return (
    <ScrollView tabIndex={0} showsVerticalScrollIndicator={false} contentContainerStyle={columnStyles.content}>
      <Body.Sm color="element/foreground/content/on-surface-alternate">No development screens available.</Body.Sm>
    </ScrollView>
  );
}
