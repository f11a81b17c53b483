/*
 * Offers to pay for one purchase with points and carries the redemption through in a sheet.
 * CoverWithPoints decides whether the offer shows, from the eligibility and price its hook gives
 * and from the card balance, and it keeps the open state and the last price. CoverWithPointsSheet
 * submits on a swipe and shows the receipt or the refusal in place. Success goes back up through
 * onRedeemSuccess, which marks the purchase as covered while the sheet stays open for its receipt.
 */
import { useReceipt, useRefusalNotice } from '@app/teams/platform/features/submission/use-receipt';
import { useLoyalty } from '@core/features/loyalty/LoyaltyProvider';
import { isAuthorizedUsersCard } from '@core/features/wallet/item-tests';
import { formatCardAmount } from '@core/features/zelk-card/format';
import { formatTransaction } from '@core/features/zelk-card/transactions';
import type { CardTransaction, ZelkCard } from '@core/features/zelk-card/types';
import { useCardAccount } from '@core/features/zelk-card/use-card';
import { PointsPaymentUseCase } from '@core/features/zelk-card/vocabulary';
import { fsEvent } from '@core/services/events/feature-events';
import { formatNumber } from '@core/services/format/shared-formatters';
import { Button } from '@kit/controls/buttons/Button';
import { SwipableButton } from '@kit/controls/buttons/SwipableButton';
import { ErrorText } from '@kit/screen/ErrorText';
import { LinkRow, RowGroup, ValueLine } from '@kit/screen/rows';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useState } from 'react';
import { TRANSACTION_COVER_WITH_POINTS_CLICKED, TRANSACTION_COVER_WITH_POINTS_SWIPE_TO_REDEEM } from '../events';
import { getCoverErrorMessage } from '../rules';
import { useShowTransactionCoverWithPoints, useStatementCredit } from '../use-statement-credit';

interface SheetProps {
  show: boolean;
  cardId: string;
  transaction: CardTransaction;
  /**
   * With 9,000 points available and a price of 2,000, the sheet shows 7,000 left.
   */
  pointAmount: number;
  /** The card product, which may have a rate of its own. */
  partnerId?: string;
  /** The credit goes to the account that the card’s owner pays. */
  isAuthorizedUser: boolean;
  /**
   * Runs once the credit is accepted, with the sheet still open; closing is left to onClose.
   */
  onRedeemSuccess: () => void;
  onClose: () => void;
}

export function CoverWithPointsSheet({ show, cardId, transaction, pointAmount, partnerId, ...more }: SheetProps) {
  const { isAuthorizedUser, onRedeemSuccess, onClose } = more;
  const { availablePoints } = useLoyalty();
  const { submit, outcome, refusal, isSubmitting } = useStatementCredit(cardId, partnerId);
  const showReceipt = useReceipt();
  const showRefusal = useRefusalNotice();
  // The same transactionAmount is formatted for display and sent as the purchase amount, so what
  // the member reads and what is submitted agree.
  const { uuid: transactionId, title, transactionAmount } = formatTransaction(transaction);
  const amount = formatCardAmount(transactionAmount);

  // Submits the credit and reports to the swipe control through `complete` once the result is in.
  // `complete` gets true for an accepted result alone and is called for every other kind too, so
  // the control always learns how the swipe ended.
  async function redeem(complete: (isDone: boolean) => void) {
    fsEvent(TRANSACTION_COVER_WITH_POINTS_SWIPE_TO_REDEEM, { transactionId, platform: 'mobile' });
    const result = await submit({
      cardId,
      pointAmount,
      purchaseAmount: transactionAmount,
      useCase: PointsPaymentUseCase.TRANSACTION_PWP,
      useCaseIdentifier: transactionId,
    });
    if (result.kind === 'accepted') {
      onRedeemSuccess();
      showReceipt('Your statement credit is on its way');
    }
    // This notice and the error text in the sheet both take their words from getCoverErrorMessage,
    // so they read alike.
    if (result.kind === 'refused') showRefusal('We didn’t cover your purchase', getCoverErrorMessage(result.error));
    complete(result.kind === 'accepted');
  }

  return (
    <SheetDialog show={show} close={onClose} accessibilityLabel="Cover with points" testID="cover-with-points">
      {outcome?.kind === 'accepted' ? (
        <Box gap="between-md" pt="padding-4xl" role="status">
          <Heading.Sm>Your credit is on its way</Heading.Sm>
          <Secondary.Md>
            You used {formatNumber(pointAmount)} points for a statement credit of {amount}.
          </Secondary.Md>
          <Button content="Done" size="large" behavior="fill" onPress={onClose} />
        </Box>
      ) : (
        <Box gap="between-md" pt="padding-4xl">
          <Heading.Sm>Cover this purchase</Heading.Sm>
          <Box>
            <ValueLine label={title} value={amount} />
            <ValueLine label="Points to redeem" value={formatNumber(pointAmount)} />
            <ValueLine label="Points left" value={formatNumber(availablePoints - pointAmount)} />
          </Box>
          <Secondary.Xs>
            {isAuthorizedUser ? 'The card owner’s account will get' : 'You’ll get'} a statement credit for the full
            amount. This can’t be undone.
          </Secondary.Xs>
          <ErrorText isTriedAgain={isSubmitting}>{refusal && getCoverErrorMessage(refusal)}</ErrorText>
          <SwipableButton label="Swipe to redeem" testID="swipe-thumb" onSwipe={(complete) => void redeem(complete)} />
          <Button content="Not now" treatment="ghost" behavior="fill" onPress={onClose} />
        </Box>
      )}
    </SheetDialog>
  );
}

/** The transaction detail's offer to cover it, with its sheet. */
export function CoverWithPoints({ card, transaction }: { card: ZelkCard; transaction: CardTransaction }) {
  // Remembers a redemption made here, for as long as the `transaction` prop doesn't yet say that
  // it is covered.
  const [hasCoveredWithPoints, setHasCoveredWithPoints] = useState(false);
  const [isOpen, setIsOpen] = useState(false);
  // Each opening starts without the error of the one before.
  const [openings, setOpenings] = useState(0);
  // Either source is enough to count as covered: the local flag or the transaction's own field.
  // The comparison with true makes a missing field count as not covered.
  const { showCoverWithPointsButton, pointsNeeded, partnerId } = useShowTransactionCoverWithPoints({
    transaction,
    cardProduct: card.cardProduct,
    hasCoveredWithPoints: hasCoveredWithPoints || transaction.isCoveredWithPoints === true,
  });
  // The service refuses a credit that exceeds the balance.
  const { currentData: account, isLoading } = useCardAccount(card.cardId);
  // Nothing is offered while the balance loads. If loading ends without an account, the offer does
  // show and the service has the last word. For a $20 purchase, a balance of 19.99 hides the offer
  // and 20 shows it.
  const isWithinBalance = !isLoading && !(account && transaction.amount.amount > account.currentBalance.amount);
  // The last price stays for the receipt: a purchase that is covered has none.
  const [pointAmount, setPointAmount] = useState(pointsNeeded);
  // Setting state during render makes React render again before anything is painted, so an old
  // price isn't seen. The second condition stops this from looping. The first skips zero, so a
  // purchase covered for 2,100 points still has 2,100 on its receipt after its price is gone.
  if (pointsNeeded > 0 && pointsNeeded !== pointAmount) setPointAmount(pointsNeeded);

  function open() {
    fsEvent(TRANSACTION_COVER_WITH_POINTS_CLICKED, { transactionId: transaction.transactionId, platform: 'mobile' });
    // The count is the sheet's key, so raising it mounts a new sheet with fresh state. Closing
    // doesn't touch the key, and the old sheet keeps its state until the next opening.
    setOpenings(openings + 1);
    setIsOpen(true);
  }

  return (
    <>
      {showCoverWithPointsButton && isWithinBalance && (
        <RowGroup>
          <LinkRow
            icon="coins-regular"
            title="Cover with points"
            note={`Use ${formatNumber(pointsNeeded)} points`}
            onPress={open}
          />
        </RowGroup>
      )}
      <CoverWithPointsSheet
        key={openings}
        show={isOpen}
        cardId={card.cardId}
        transaction={transaction}
        pointAmount={pointAmount}
        partnerId={partnerId}
        isAuthorizedUser={isAuthorizedUsersCard(card)}
        onRedeemSuccess={() => setHasCoveredWithPoints(true)}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}
