import { useReceipt } from '@app/teams/platform/features/submission/use-receipt';
import { WalletTrackingEvents } from '@core/constants/analytics-events/wallet-events';
import { trackButtonClick } from '@core/services/analytics/product-analytics';
import { asCents, type Cents, formatCents } from '@core/services/format/money';
import { Button } from '@kit/controls/buttons/Button';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { ConfirmButton } from '@kit/screen/ReviewPage';
import { ValueLine } from '@kit/screen/rows';
import { ErrorState } from '@kit/screen/states';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Body, Heading } from '@kit/typography/families';
import { type Ref, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { isBenefitEligible, isBenefitRedeemed } from '../rules';
import { BenefitItemId, type ZelkCashBenefit } from '../types';
import { usePromoCode } from '../use-promo-code';
import { startRedemption, useRedeemBenefit } from '../use-redeem-benefit';
import type { BenefitProps } from './BenefitList';
import { ConversionDisplay } from './ConversionDisplay';
import { EquinoxConfirmSheet, ViewEquinoxCreditsButton } from './EquinoxConfirmSheet';
import { GrubHubPromoCodeBox } from './GrubHubPromoCodeBox';

export interface ZelkCashBenefitSheetsHandle {
  open(): void;
}

/** Shows what a benefit costs and gives, and redeems it. */
export function ZelkCashBenefitSheets({
  ref,
  benefit,
  availableBalance,
}: BenefitProps & { ref: Ref<ZelkCashBenefitSheetsHandle> }) {
  const details = useZelkSheet();
  const equinox = useZelkSheet();
  const [isOpen, setIsOpen] = useState(false);
  const isEquinox = benefit.backendItemId === BenefitItemId.EQUINOX;
  const isRedeemed = isBenefitRedeemed(benefit);
  const { promoCode, setPromoCode, isLoadingCode, codeError, retryCode } = usePromoCode(
    isOpen && isRedeemed && benefit.backendItemId === BenefitItemId.GRUBHUB,
  );
  const { redeem, isRedeeming, error, forgetError } = useRedeemBenefit(benefit);
  const showReceipt = useReceipt();
  useImperativeHandle(ref, () => ({
    open() {
      startRedemption();
      forgetError();
      // It may be last month's, and a newer one may have been redeemed on another screen.
      setPromoCode(undefined);
      setIsOpen(true);
      details.open();
    },
  }));

  function goOnToConfirm() {
    void trackButtonClick(WalletTrackingEvents.ZELK_CASH_SHEET_CTA_CLICKED);
    forgetError();
    equinox.open();
  }

  async function confirm() {
    void trackButtonClick(WalletTrackingEvents.ZELK_CASH_SWIPE_TO_REDEEM);
    const outcome = await redeem();
    if (outcome.kind !== 'accepted') return;
    if (outcome.answer?.promoCode) {
      setPromoCode(outcome.answer.promoCode);
      return showReceipt(`Your ${benefit.partnerName} code is ready. Open the benefit to see it.`);
    }
    equinox.close();
    details.close();
  }

  function renderAction() {
    if (promoCode) {
      return (
        <>
          <GrubHubPromoCodeBox {...promoCode} />
          <Button content="Done" color="secondary" size="large" behavior="fill" onPress={details.close} />
        </>
      );
    }
    if (isLoadingCode) return <Skeleton height={86} borderRadius={12} />;
    if (codeError) return <ErrorState title="We couldn’t load your code" onRetry={retryCode} error={codeError} />;
    if (!isBenefitEligible(benefit)) return <NotEligible benefit={benefit} onClose={details.close} />;
    return (
      <>
        {availableBalance !== undefined && <BalanceLines balance={availableBalance} costCents={benefit.costCents} />}
        {isEquinox ? (
          <Button content="Continue" size="large" behavior="fill" onPress={goOnToConfirm} />
        ) : (
          <ConfirmButton
            content={`Redeem ${formatCents(benefit.costCents)}`}
            error={error}
            isLoading={isRedeeming}
            onPress={() => void confirm()}
          />
        )}
      </>
    );
  }

  const title = benefit.title ?? benefit.partnerName;
  return (
    <>
      <SheetPartial
        ref={details.ref}
        accessibilityLabel={title}
        onClosed={() => setIsOpen(false)}
        testID="benefit-sheet"
      >
        <Box gap="between-lg">
          <Box gap="between-xs">
            <Heading.Md>{title}</Heading.Md>
            <Secondary.Md>{benefit.description}</Secondary.Md>
          </Box>
          <ConversionDisplay {...benefit} derizIconName={benefit.icon?.derizName} />
          {renderAction()}
          {isEquinox && isRedeemed && <ViewEquinoxCreditsButton />}
          <Secondary.Xs>{benefit.terms}</Secondary.Xs>
        </Box>
      </SheetPartial>
      {isEquinox && (
        <EquinoxConfirmSheet
          ref={equinox.ref}
          benefit={benefit}
          error={error}
          isRedeeming={isRedeeming}
          onConfirm={() => void confirm()}
        />
      )}
    </>
  );
}

const BalanceLines = ({ balance, costCents }: { balance: Cents; costCents: Cents }) => (
  <View>
    <ValueLine label="Your Zelk Cash" value={formatCents(balance)} />
    {balance >= costCents && <ValueLine label="After you redeem" value={formatCents(asCents(balance - costCents))} />}
  </View>
);

const NotEligible = ({ benefit, onClose }: { benefit: ZelkCashBenefit; onClose: () => void }) => (
  <>
    <Box bg="element/background/container" radius="radius-md" p="padding-3xl">
      <Body.Sm>{benefit.eligibility?.reason ?? 'You’re not eligible for this benefit right now.'}</Body.Sm>
    </Box>
    <Button content="Got it" color="secondary" size="large" behavior="fill" onPress={onClose} />
  </>
);
