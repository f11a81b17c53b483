import { Badge } from '@kit/controls/badges/Badge';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Page } from '@kit/screen/Page';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { useFISMerchants } from '../hooks';
import { openFisTerms } from '../links';
import { InstructionItem, Instructions, PendingPage } from '../parts/shopping-page';

export default function FISMerchantsScreen() {
  const content = useFISMerchants(InstructionItem);
  if (content.noData) return <PendingPage {...content} />;
  return (
    <Page heading={content.title} description={content.description}>
      <Instructions items={content.listItems} />
      {content.merchants.length > 0 && (
        <RowGroup title="Participating stores">
          {content.merchants.map(({ id, title, image, comingSoon }) => (
            <ItemRow
              key={id}
              title={title}
              leading={image ? <Thumbnail variant="image" src={image.url} /> : <Thumbnail icon="store-regular" />}
              trailing={comingSoon && <Badge content="Coming soon" color="secondary" size="small" />}
            />
          ))}
        </RowGroup>
      )}
      {content.showTerms && (
        <ButtonLink
          content={content.termsLabel}
          role="link"
          size="small"
          onPress={() => void openFisTerms(content.termsLink)}
        />
      )}
    </Page>
  );
}
