import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { openLink } from '@core/services/links/open-link';
import { useAppState } from '@core/services/utilities/use-app-state';
import { Badge } from '@kit/controls/badges/Badge';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Page } from '@kit/screen/Page';
import { HeaderAction } from '@kit/screen/PageHeader';
import { ErrorState } from '@kit/screen/states';
import { Secondary, Strong } from '@kit/screen/text';
import { Box } from '@kit/styles/Box';
import { Card } from '@kit/surfaces/cards/Card';
import { TierBenefitTable } from '../../tier-benefits/TierBenefitTable';
import { useAmazonShoppingContent, useLinkedPartners } from '../hooks';
import { openAmazon } from '../links';
import { InstructionItem, Instructions, PendingPage } from '../parts/shopping-page';

export default function AmazonShoppingScreen() {
  const content = useAmazonShoppingContent();
  const { amazonLinked } = useLinkedPartners();
  const { link } = content;
  const { invalidateAvailablePoints: refreshLoyalty, loadingLoyaltyUser, ...loyalty } = useLoyalty();
  // Linking and shopping happen outside the app, and both change the loyalty record.
  useAppState(refreshLoyalty);
  if (content.noData) return <PendingPage {...content} />;
  // Without the record, a linked member would be asked to link again.
  const isLinkUnknown = loyalty.hasLoyaltyUserBasicError && !loyalty.loyaltyUser;
  return (
    <Page
      heading={content.title}
      description={content.description}
      action={
        amazonLinked && (
          <HeaderAction>
            <Badge content="Linked" color="success" />
          </HeaderAction>
        )
      }
      footer={
        link && !isLinkUnknown ? (
          <Button
            content={content.btnLabel}
            size="large"
            behavior="fill"
            rightIcon="arrow-up-right-regular"
            isLoading={loadingLoyaltyUser}
            onPress={() => void openAmazon(link).then(() => refreshLoyalty())}
          />
        ) : undefined
      }
    >
      {isLinkUnknown && (
        <ErrorState
          title="We couldn’t check your Amazon account"
          onRetry={loyalty.refetch}
          error={loyalty.loyaltyUserError}
        />
      )}
      <AmazonShoppingContent {...content} instructionsList={isLinkUnknown ? [] : content.instructionsList} />
    </Page>
  );
}

function AmazonShoppingContent(content: ReturnType<typeof useAmazonShoppingContent>) {
  const { termsAndConditionsLabel: termsLabel, termsAndConditionLink: termsLink } = content;
  return (
    <>
      <Card shadowMode="xSmallBottom">
        <Box alignItems="center">
          <Strong.Lg style={{ textAlign: 'center' }}>{content.amazonValueAboveText}</Strong.Lg>
          <Secondary.Sm>{content.amazonValueBelowText}</Secondary.Sm>
        </Box>
      </Card>
      <Instructions items={content.instructionsList.map((item) => <InstructionItem key={item.id} {...item} />)} />
      {content.tierTable && <TierBenefitTable {...content.tierTable} />}
      {termsLabel && termsLink ? (
        <ButtonLink content={termsLabel} role="link" size="small" onPress={() => void openLink(termsLink)} />
      ) : null}
    </>
  );
}
