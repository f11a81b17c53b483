import { useProperty } from '@core/features/residence/use-property';
import { buildTruncatedUnitName } from '@core/services/format/names';
import { Secondary } from '@kit/screen/text';

const LONGEST_NAME = 40;

/** "Alder Court, 5B" */
export function PropertyName() {
  const { propertyMarketingName, propertyName, unitName } = useProperty();
  const name = propertyMarketingName || propertyName;
  if (!name) return null;
  return <Secondary.Md>{buildTruncatedUnitName(name, unitName, LONGEST_NAME)}</Secondary.Md>;
}
