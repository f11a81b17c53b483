import { ValueLine } from '@kit/screen/rows';
import { useState } from 'react';
import { View } from 'react-native';
import { ConciergeDrawer } from '../cards/sheets';
import { useConciergeDebugInfo } from '../hooks/conversation';
import { useConciergeConfig } from '../provider/config';
import { HeaderButton } from './HeaderButton';

function DebugLines() {
  return (
    <View>
      {useConciergeDebugInfo().map((line) => (
        <ValueLine key={line.label} {...line} />
      ))}
    </View>
  );
}

/** For staff only. */
export function useConciergeDebugTrigger() {
  const hasAccess = useConciergeConfig((config) => Boolean(config?.isZelkEmployee || config?.isPortalAdmin));
  const [isOpen, setOpen] = useState(false);
  if (isOpen && !hasAccess) setOpen(false);
  if (!hasAccess) return { headerAction: null, sheet: null };
  return {
    headerAction: (
      <HeaderButton icon="wrench-regular" label="Open concierge debug info" onPress={() => setOpen(true)} />
    ),
    sheet: (
      <ConciergeDrawer open={isOpen} setOpen={setOpen} title="Debug info">
        <DebugLines />
      </ConciergeDrawer>
    ),
  };
}
