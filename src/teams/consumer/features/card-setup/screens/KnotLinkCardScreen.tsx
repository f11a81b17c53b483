import { legalTerms } from '@core/features/legal-documents/legal-terms';
import type { SwitchableMerchant } from '@core/features/wallet/knot';
import { ListSourceEnum } from '@core/features/wallet/vocabulary';
import { openLink } from '@core/services/links/open-link';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { LoaderTripleDot } from '@kit/controls/steppers/LoaderTripleDot';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { Icon } from '@kit/icons/Icon';
import { Row } from '@kit/layout/Row';
import { QueryView } from '@kit/screen/QueryView';
import { ItemRow, Rows } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { useMerchantLinking } from '../../merchant-linking/use-merchant-linking';
import { useMerchantList } from '../../merchant-linking/use-merchant-list';
import { SetupPage } from '../parts/SetupPage';
import { useSetupStep } from '../use-setup-step';

const STATUS_NOTES = {
  unlinked: undefined,
  linked: 'Your card is on file',
  pending: 'Adding your card',
  failed: 'That didn’t work. Tap to try again.',
};

function MerchantRow({
  merchant: { name, logoUrl, status },
  isLinking,
  onPress,
}: {
  merchant: SwitchableMerchant;
  isLinking: boolean;
  onPress: () => void;
}) {
  const canLink = status === 'unlinked' || status === 'failed';
  const isLinked = status === 'linked' || status === 'pending';
  return (
    <ItemRow
      leading={logoUrl ? <Thumbnail variant="image" src={logoUrl} /> : <Thumbnail icon="storefront-regular" />}
      title={name}
      note={STATUS_NOTES[status]}
      onPress={canLink ? onPress : undefined}
      trailing={
        isLinking ? (
          <LoaderTripleDot size="small" color="element/foreground/content/on-surface" />
        ) : (
          (canLink || isLinked) && <Icon token={canLink ? 'plus-bold' : 'check-bold'} size="content-xs-h" />
        )
      }
    />
  );
}

export default function KnotLinkCardScreen() {
  const step = useSetupStep('KnotLinkCardScreen');
  const { cardId, finish: handleContinue, isFinishing } = step;
  const query = useMerchantList(cardId);
  const { linkingId, link: handleMerchantPress } = useMerchantLinking(cardId, query.refetch, ListSourceEnum.ONBOARDING);
  return (
    <SetupPage
      step={step}
      heading="Add your card where you shop"
      description="Sign in to a merchant and we’ll make it your card on file."
      testID="card-link-merchants"
      footer={
        <Button
          content="Continue"
          size="large"
          behavior="fill"
          isLoading={isFinishing}
          onPress={() => void handleContinue()}
        />
      }
    >
      <QueryView
        query={query}
        errorTitle="We couldn’t load merchants"
        empty={<EmptyState icon="storefront-regular" title="No merchants yet" text="Check back soon." />}
      >
        {(merchants) => (
          <Rows>
            {merchants.map((merchant) => (
              <MerchantRow
                key={merchant.id}
                merchant={merchant}
                isLinking={linkingId === merchant.id}
                onPress={() => void handleMerchantPress(merchant.id)}
              />
            ))}
          </Rows>
        )}
      </QueryView>
      {!query.isLoading && (
        <Row justifyContent="center">
          <ButtonLink
            size="small"
            content="Knot’s privacy policy"
            onPress={() => void openLink(legalTerms.KnotPrivacyPolicy)}
          />
        </Row>
      )}
    </SetupPage>
  );
}
