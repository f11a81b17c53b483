import { useNavigationGoBack } from '@core/services/navigation/use-zelk-navigation';
import { BackButton } from '@kit/controls/navigation-buttons/BackButton';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useRef } from 'react';
import { BenefitsExplorerInner } from '../BenefitsExplorerInner';

function BenefitsExplorerSheet({ onClosed }: { onClosed: () => void }) {
  const sheet = useRef<SheetHandle>(null);
  return (
    <SheetPartial
      ref={sheet}
      index={0}
      snapPoints={['99%']}
      accessibilityLabel="Explore your benefits"
      toolbar={{
        behavior: 'spacious',
        actionLeft: <BackButton isSheet accessibilityLabel="Close" onPress={() => sheet.current?.close()} />,
      }}
      chromeOverlayFrost="light"
      chromeOverlayVariant="vibrancy"
      onClosed={onClosed}
    >
      <BenefitsExplorerInner />
    </SheetPartial>
  );
}

/** A transparent route: the sheet is up for as long as the route is, and closing it leaves the route. */
export default function BenefitsExplorerScreen() {
  return <BenefitsExplorerSheet onClosed={useNavigationGoBack()} />;
}
