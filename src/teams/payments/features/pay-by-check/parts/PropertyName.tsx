import { useProperty } from '@core/features/residence/use-property';
import { buildTruncatedUnitName } from '@core/services/format/names';
import { Paragraph } from '@kit/typography/families';

const LONGEST_NAME = 40;

/** "Alder Court, 5B" */
export function PropertyName() {
  const { propertyMarketingName, propertyName, unitName } = useProperty();
  const name = propertyMarketingName || propertyName;
  if (!name) return null;
  return (
    <Paragraph.Md color="element/foreground/content/on-surface-alternate">
      {buildTruncatedUnitName(name, unitName, LONGEST_NAME)}
    </Paragraph.Md>
  );
}
