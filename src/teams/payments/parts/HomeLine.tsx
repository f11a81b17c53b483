import { formatHome } from '@core/features/residence/address';
import { selectResidentUnit } from '@core/features/residence/selectors';
import type { RootState } from '@core/features/store/slices';
import { ValueLine } from '@kit/screen/rows';
import { useSelector } from 'react-redux';

/** "48 Alder Court, 5B" */
export function selectHomeName(state: RootState): string {
  const { lineOne, name } = selectResidentUnit(state) ?? {};
  return formatHome(lineOne, name);
}

/** Whose rent it is, for members who pay for several homes. */
export function HomeLine() {
  const home = useSelector(selectHomeName);
  return home ? <ValueLine label="Home" value={home} mask /> : null;
}
