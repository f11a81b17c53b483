import { externalLinks } from '@core/features/legal-documents/external-links';
import { openDocument } from '@core/features/legal-documents/open-document';
import { PageFrame } from '@kit/screen/Page';
import { PageList } from '@kit/screen/PageList';
import { LinkRow, RowGroup } from '@kit/screen/rows';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { OPEN_SOURCE_NOTICES, type OpenSourceNotice } from '../open-source-notices';

const Introduction = () => (
  <Box gap="between-xl" pb="padding-xl">
    <RowGroup>
      <LinkRow title="Zelk’s licenses" isExternal onPress={() => void openDocument(externalLinks.Legal.Licenses)} />
    </RowGroup>
    <Secondary.Md>Zelk is built with open-source software. Thank you to everyone who makes it.</Secondary.Md>
  </Box>
);

const Notice = ({ packages, text }: OpenSourceNotice) => (
  <Box gap="between-xs" py="padding-xl">
    <Strong.Xxs>{packages.join(', ')}</Strong.Xxs>
    <Secondary.Xs>{text}</Secondary.Xs>
  </Box>
);

/** The program's own licenses, and the notices that open-source licenses ask for. */
export default function Licenses() {
  return (
    <PageFrame title="Licenses" testID="licenses">
      <PageList
        data={OPEN_SOURCE_NOTICES}
        keyExtractor={({ packages }) => packages.join()}
        ListHeaderComponent={Introduction}
        renderItem={({ item }) => <Notice {...item} />}
      />
    </PageFrame>
  );
}
