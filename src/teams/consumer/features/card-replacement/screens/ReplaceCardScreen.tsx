import { useDelinquency } from '@app/shared/wallet/delinquency';
import { dismissFreezeNotice } from '@app/teams/consumer/features/card-page/freeze-notice';
import { CardArt } from '@app/teams/consumer/features/card-page/parts/CardArt';
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { useGetCardProductsQuery } from '@core/features/zelk-card/requests';
import type { ZelkCard } from '@core/features/zelk-card/types';
import { useGetZelkCards } from '@core/features/zelk-card/use-card';
import type { ShippingSpeed } from '@core/features/zelk-card/vocabulary';
import { getErrorMessage } from '@core/services/errors/error-checks';
import { formatAccountName } from '@core/services/format/account-number';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useNavigationGoBack, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button, type MainButtonProps } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { ChoiceGroup, ChoiceRow } from '@kit/screen/ChoiceRow';
import { Page } from '@kit/screen/Page';
import { MissingRecord, QueryView } from '@kit/screen/QueryView';
import { ResultPage } from '@kit/screen/ResultPage';
import { ConfirmButton, ReviewPage } from '@kit/screen/ReviewPage';
import { ItemRow, RowGroup } from '@kit/screen/rows';
import { EmptyState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { type ComponentProps, useState } from 'react';
import { followNewCard } from '../follow-new-card';
import { CARD_DESIGNS, DELIVERY_OPTIONS, REPLACE_REASONS, type ReplaceCardRoute, ReplaceCardRoutes } from '../options';
import { type ReplacementOrder, useGetCardShippingAddressQuery } from '../requests';
import { useReplaceCard } from '../use-replace-card';

const explain = (error: unknown) => getErrorMessage(error, 'We couldn’t replace your card. Please try again.');

const nameOf = ({ nameOnCard = 'Zelk Card', cardNumberLast4 }: ZelkCard) =>
  formatAccountName(nameOnCard, cardNumberLast4);

interface StepProps extends ComponentProps<typeof Page>, Pick<MainButtonProps, 'offReason' | 'isLoading'> {
  onContinue: () => void;
}

const Step = ({ offReason, isLoading, onContinue, ...page }: StepProps) => (
  <Page
    {...page}
    testID="replace-card"
    footer={
      <Button
        content="Continue"
        size="large"
        behavior="fill"
        offReason={offReason}
        isLoading={isLoading}
        onPress={onContinue}
      />
    }
  />
);

const CardSelectionItem = ({ card, ...row }: { card: ZelkCard; isSelected: boolean; onPress: () => void }) => (
  <ChoiceRow {...row} leading={<CardArt imageUrl={card.cardImageUrl} />} title={nameOf(card)} />
);

interface SelectionProps extends StepProps {
  cards: ZelkCard[];
  selected: ZelkCard;
  onSelect: (card: ZelkCard) => void;
}

const CardSelectionScreen = ({ cards, selected, onSelect, ...step }: SelectionProps) => (
  <Step {...step} heading="Which card?">
    <ChoiceGroup label="Card">
      {cards.map((card) => (
        <CardSelectionItem
          key={card.cardId}
          card={card}
          isSelected={card.cardId === selected.cardId}
          onPress={() => onSelect(card)}
        />
      ))}
    </ChoiceGroup>
  </Step>
);

function ReplaceCardNavigator({ cards, initialCard }: { cards: ZelkCard[]; initialCard: ZelkCard }) {
  const close = useNavigationGoBack();
  const { navigation, navigateTo } = useZelkNavigation();
  const [step, setStep] = useState<ReplaceCardRoute>('Landing');
  const [card, setCard] = useState(initialCard);
  const [reason, setReason] = useState<keyof typeof REPLACE_REASONS>();
  const [shippingSpeed, setShippingSpeed] = useState<ShippingSpeed>('STANDARD');
  const [finish, setFinish] = useState<(typeof CARD_DESIGNS)[keyof typeof CARD_DESIGNS]>(CARD_DESIGNS.matte);
  const address = useGetCardShippingAddressQuery({ cardId: card.cardId }, { refetchOnMountOrArgChange: true });
  const products = useGetCardProductsQuery();
  const designs = products.data?.products.find(({ cardProduct }) => cardProduct === card.cardProduct)?.designs ?? [];
  const hasFinishes = designs.length > 1;
  // The account's other cards are other people's.
  const isOwnCard = card.cardId === initialCard.cardId;
  const { submit, outcome, refusal, isSubmitting, reset } = useReplaceCard(card.cardId, isOwnCard);
  const { disableViewCardNumber } = useDelinquency(initialCard.cardId);
  const isAuthorizedUser = isAuthorizedUsersCard(initialCard);
  // Replacing unfreezes the owner's own card only.
  const staysFrozen = isAuthorizedUser && initialCard.cardStatus === 'FROZEN';
  const canUseNumber = !disableViewCardNumber && !staysFrozen;
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();

  async function order(replacement: ReplacementOrder) {
    const result = await submit(replacement);
    if (result.kind === 'accepted') {
      // Whoever misses a card freezes it first. The new one isn't frozen.
      if (isOwnCard && !staysFrozen) dismissFreezeNotice();
      if (result.answer?.newCardId) followNewCard(navigation, replacement.cardId, result.answer.newCardId);
      showReceipt('Your new card is on its way');
    }
    if (result.kind === 'refused') showRefusal('We didn’t replace your card', explain(result.error));
  }

  const steps = ReplaceCardRoutes.filter((name) => name !== 'CardSelection' || cards.length > 1);
  const move = (by: number) => setStep(steps[steps.indexOf(step) + by] ?? step);
  const onContinue = () => move(1);
  const isDone = outcome?.kind === 'accepted';
  useStepBack(step !== 'Landing' && !isDone, () => {
    if (isSubmitting) return;
    // What was refused may be what the member goes back to change.
    reset();
    move(-1);
  });

  const delivery = DELIVERY_OPTIONS[shippingSpeed];
  const addressLines = address.currentData?.lines ?? [];
  const findDesign = ({ cardDesign }: typeof finish) => designs.find((design) => design.cardDesign === cardDesign);

  if (outcome?.kind === 'accepted') {
    const { businessDays, fee } = outcome.answer ?? {};
    const deadline = businessDays === 1 ? 'the next business day' : `within ${businessDays} business days`;
    const texts = [
      businessDays && `It should arrive ${deadline}.`,
      isOwnCard && canUseNumber && 'You can use its virtual number right now.',
      fee?.amount &&
        `We charged ${formatCardAmount(fee.amount)} to ${isAuthorizedUser ? 'the card owner’s' : 'your'} account.`,
    ];
    return (
      <ResultPage
        status="success"
        title="Your new card is on its way"
        text={texts.filter(Boolean).join(' ')}
        onDone={close}
      />
    );
  }
  if (step === 'Landing') {
    return (
      <Step
        key={step}
        heading="Replace your card"
        description="If your card was lost or stolen, we’ll send you a new one."
        onContinue={onContinue}
      >
        <RowGroup>
          <ItemRow icon="prohibit-regular" title="Your old card stops working" note="Right after you confirm" />
          <ItemRow
            icon="credit-card-regular"
            title="You get a new number"
            note={canUseNumber ? 'Use it online while your card is in the mail' : undefined}
          />
          <ItemRow
            icon="coins-regular"
            title="Everything else stays the same"
            note="Your balance, points and settings carry over"
          />
        </RowGroup>
        {initialCard.cardStatus !== 'FROZEN' && (
          <Secondary.Sm>Think you just misplaced it? You can freeze your card from your wallet instead.</Secondary.Sm>
        )}
      </Step>
    );
  }
  if (step === 'CardSelection')
    return <CardSelectionScreen cards={cards} selected={card} onSelect={setCard} onContinue={onContinue} />;
  if (step === 'Reason' || !reason) {
    return (
      <Step
        key={step}
        heading="What happened to it?"
        offReason={!reason && 'Choose what happened'}
        onContinue={onContinue}
      >
        <ChoiceGroup label="What happened to it?">
          {Object.values(REPLACE_REASONS).map(({ value, label, description }) => (
            <ChoiceRow
              key={value}
              title={label}
              note={description}
              style={{ paddingVertical: 6 }}
              isSelected={value === reason}
              onPress={() => setReason(value)}
            />
          ))}
        </ChoiceGroup>
      </Step>
    );
  }
  if (step === 'Address') {
    return (
      <Step
        key={step}
        heading="Delivery"
        isLoading={address.isLoading || products.isLoading}
        offReason={
          (addressLines.length === 0 &&
            (address.isError ? 'Try again to see your address' : 'Add your home on the Rent tab first')) ||
          (hasFinishes && findDesign(finish)?.isAvailable === false && 'Choose another finish')
        }
        onContinue={onContinue}
      >
        <QueryView query={address} errorTitle="We couldn’t load your address">
          {({ lines: [street = 'No address on file', city] }) => (
            <RowGroup
              title="Ship to"
              action={
                <ButtonLink
                  content="Wrong address?"
                  size="small"
                  onPress={() => navigateTo('Support')}
                  style={{ alignSelf: 'center' }}
                />
              }
            >
              <ItemRow mask icon="house-regular" title={street} note={city} />
            </RowGroup>
          )}
        </QueryView>
        <ChoiceGroup label="Speed" title="Speed">
          {Object.values(DELIVERY_OPTIONS).map(({ value, label, price }) => (
            <ChoiceRow
              key={value}
              title={label}
              note={price}
              isSelected={value === shippingSpeed}
              onPress={() => setShippingSpeed(value)}
            />
          ))}
        </ChoiceGroup>
        {/* Whoever had a card stolen can go on without them. */}
        {!products.data && (
          <QueryView
            query={products}
            errorTitle="We couldn’t load the finishes"
            errorText="Without a choice, your new card will be matte."
          />
        )}
        {hasFinishes && (
          <ChoiceGroup label="Finish" title="Finish">
            {Object.values(CARD_DESIGNS).map((design) => {
              const offered = findDesign(design);
              const isAvailable = offered?.isAvailable !== false;
              return (
                <ChoiceRow
                  key={design.value}
                  title={design.label}
                  note={isAvailable ? design.description : 'Not available right now'}
                  isSelected={design === finish}
                  isDisabled={!isAvailable}
                  onPress={() => setFinish(design)}
                  leading={<CardArt imageUrl={offered?.cardImageUrl} />}
                />
              );
            })}
          </ChoiceGroup>
        )}
      </Step>
    );
  }

  const fee = delivery.fee + finish.fee;
  return (
    <ReviewPage
      title="Review and confirm"
      confirm={
        <ConfirmButton
          content={fee ? `Replace card for ${formatCardAmount(fee)}` : 'Replace card'}
          isLoading={isSubmitting}
          error={refusal && explain(refusal)}
          onPress={() => void order({ cardId: card.cardId, reason, cardDesign: finish.cardDesign, shippingSpeed })}
        />
      }
    >
      <RowGroup>
        <ItemRow icon="credit-card-regular" title={nameOf(card)} note={REPLACE_REASONS[reason].label} />
        <ItemRow mask icon="house-regular" title={addressLines[0] ?? ''} note={addressLines[1]} />
        <ItemRow icon="truck-regular" title={`${delivery.label} delivery`} note={delivery.price} />
        {(hasFinishes || !products.data) && (
          <ItemRow icon="sparkle-regular" title={`${finish.label} finish`} note={finish.description} />
        )}
      </RowGroup>
      <Secondary.Sm>
        {REPLACE_REASONS[reason].description}
        {fee > 0 && ` The fee will be charged to ${isAuthorizedUser ? 'the card owner’s' : 'your card'} account.`}
      </Secondary.Sm>
    </ReviewPage>
  );
}

export default function ReplaceCardScreen({ route }: ScreenProps<'ReplaceCardScreen'>) {
  const { cardId, isAuthorizedUser } = route.params;
  const query = useGetZelkCards({ cardId, queryArgs: { scope: 'ACCOUNT' } });
  // Kept once found: the replacement takes this id off the list.
  const [cards, setCards] = useState<ZelkCard[]>([]);
  if (cards.length === 0 && query.currentData?.length) setCards(query.currentData);
  const card = cards.find((candidate) => candidate.cardId === cardId);
  if (card) return <ReplaceCardNavigator cards={isAuthorizedUser ? [card] : cards} initialCard={card} />;
  return (
    <Page title="Replace your card">
      <MissingRecord
        query={query}
        errorTitle="We couldn’t load your card"
        empty={
          <EmptyState
            icon="credit-card-regular"
            title="We couldn’t find this card"
            text="If you just replaced it, your new card is already in your wallet."
          />
        }
      />
    </Page>
  );
}
