import { Link } from '@app/shared/links/Link';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import { Body, Heading } from '@kit/typography/families';
import type { TokenTextProps } from '@kit/typography/TokenText';
import { useRakutenContext } from '../use-rakuten';

export const RakutenEmptyMessage = () => <Body.Md color={SECONDARY_COLOR}>No stores found.</Body.Md>;

const SmallHeading = (props: TokenTextProps) => <Heading.Xxs isHeading={false} {...props} />;

/** Offers can't be loaded: the partner's own page still has them. */
export function RakutenErrorMessage() {
  const { shopOnRakuten } = useRakutenContext().rakutenLinks;
  return (
    <Secondary.Md role="alert">
      {"We're having trouble displaying offers. You can check out today's offers on\u00A0"}
      <Link as={SmallHeading} href={shopOnRakuten} underline={false} skipInAppBrowser>
        Rakuten.
      </Link>
    </Secondary.Md>
  );
}
