import { getFootnotesForScreen, usePlxFootnoteScreenKey } from '@core/features/placements/footnotes';
import { selectPlxFootnotesScreens } from '@core/features/placements/state';
import { convertIntegerToSuperscript } from '@core/services/text/superscript';
import { Secondary } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { useSelector } from 'react-redux';

/** The footnotes of every placement on this screen. */
export function PLXDisclaimers() {
  const footnotes = getFootnotesForScreen(useSelector(selectPlxFootnotesScreens), usePlxFootnoteScreenKey());
  if (footnotes.length === 0) return null;
  return (
    <Box gap="between-xs" testID="placement-footnotes">
      {footnotes.map(({ index, disclaimer }) => (
        <Secondary.Xs key={index}>{`${convertIntegerToSuperscript(index)} ${disclaimer}`}</Secondary.Xs>
      ))}
    </Box>
  );
}
