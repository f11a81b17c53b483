import { View } from 'react-native';
import { DefaultListSkeleton } from '../../controls/skeletons/DefaultListSkeleton';
import { Skeleton } from '../../controls/skeletons/Skeleton';
import { Specimen } from '../frame/Specimen';
import { Surface } from './Surface';

export default function SkeletonsPage() {
  return (
    <>
      <Specimen title="The shape of what comes">
        <Surface>
          <Skeleton width={96} height={14} />
          <Skeleton width={190} height={40} borderRadius={12} />
          <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
            <Skeleton width={40} height={40} borderRadius={8} />
            <View style={{ flex: 1, gap: 6 }}>
              <Skeleton width="60%" height={14} />
              <Skeleton width="40%" height={12} />
            </View>
          </View>
          <Skeleton height={52} borderRadius={26} />
        </Surface>
      </Specimen>
      <Specimen title="Without the passing light, and still">
        <Skeleton height={48} enableTranslate={false} />
        <Skeleton height={48} enableTranslate={false} disableFade />
      </Specimen>
      <Specimen title="A list of cards">
        <DefaultListSkeleton
          sectionPadding={0}
          itemsPerSection={2}
          itemHeight={96}
          sectionHeaderHeight={24}
          sectionHeaderWidth="50%"
        />
      </Specimen>
    </>
  );
}
