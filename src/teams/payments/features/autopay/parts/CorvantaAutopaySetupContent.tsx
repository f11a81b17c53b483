import { useNextRun } from '@app/shared/home/use-next-run';
import { useZelkCardObstacle } from '@app/shared/wallet/delinquency';
import { displayMethod } from '@app/shared/wallet/method-display';
import { useObstacleNote } from '@app/shared/wallet/use-obstacle-note';
import { VerifyLink } from '@app/shared/wallet/VerifyLink';
import { useGetEligibilityAutopayQuery } from '@core/features/autopay/campaigns';
import { setUseZelkCash } from '@core/features/autopay/state';
import { selectAcceptablePaymentMethods } from '@core/features/pay-rent/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { checkIsZelkCardV2 } from '@core/features/wallet/item-tests';
import type { WalletBankAccount } from '@core/features/wallet/types';
import { EARN_BY_COVERING } from '@core/features/zelk-cash/messages';
import { formatNumber } from '@core/services/format/shared-formatters';
import { useAddPaymentNavigation, useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { formatCalendarDate } from '@core/services/time/calendar-date';
import { Button } from '@kit/controls/buttons/Button';
import { Radio } from '@kit/controls/selection/Radio';
import { SubmitButton } from '@kit/screen/form';
import { Page } from '@kit/screen/Page';
import { ItemRow, LinkRow, RowGroup, Rows } from '@kit/screen/rows';
import { SwitchRow } from '@kit/screen/SwitchRow';
import { Secondary } from '@kit/screen/text';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { useZelkSheet } from '@kit/sheets/use-sheet-controller';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { selectHomeName } from '../../../parts/HomeLine';
import { useFeeRules } from '../../fees/use-fee-rules';
import { PayoffNote } from '../../housing-checkout/parts/PayoffNote';
import { TermsLink } from '../../housing-checkout/parts/terms-links';
import { keyOfAccount } from '../../payment-method/payment-items';
import { useCorvantaAutopay } from '../use-corvanta-autopay';
import { OtherAutopays } from './OtherAutopays';
import { PaymentAmountSection } from './PaymentAmountSection';

type Method = ReturnType<typeof useCorvantaAutopay>['methods'][number];

interface ChoiceProps {
  method: Method;
  fee?: string;
  isSelected: boolean;
  onPress: () => void;
}

function MethodChoice({ method, fee, isSelected, onPress }: ChoiceProps) {
  const { account, isDisabled, disabledMessage = 'Only the primary cardholder can pay rent with it' } = method;
  const { icon, title } = displayMethod(account);
  const cardObstacle = useZelkCardObstacle(account);
  return (
    <ItemRow
      icon={icon}
      title={title}
      note={isDisabled ? disabledMessage : (cardObstacle?.note ?? fee)}
      isDisabled={isDisabled}
      trailing={<Radio isSelected={isSelected} isDisabled={isDisabled} />}
      onPress={onPress}
    />
  );
}

function CorvantaAutopayPaymentMethod() {
  const { methods, account, setMethod, expectMethod } = useCorvantaAutopay();
  const { describeFee } = useFeeRules();
  const { navigateTo } = useZelkNavigation();
  const { navigateToBankAccountVerify } = useAddPaymentNavigation();
  const accepted = useSelector(selectAcceptablePaymentMethods);
  const { ref, open, close } = useZelkSheet();
  const chosen = account && displayMethod(account);
  const obstacleNote = useObstacleNote(account);

  function verify({ id, verificationStatus }: WalletBankAccount) {
    close();
    navigateToBankAccountVerify({ accountId: String(id), verificationStatus });
  }

  function addMethod() {
    close();
    expectMethod();
    navigateTo('AddPaymentScreenV2', accepted.length > 0 ? { scopes: accepted } : undefined);
  }

  return (
    <View>
      <RowGroup title="Pay with">
        <LinkRow
          testID="autopay-method"
          icon={chosen?.icon ?? 'wallet-regular'}
          title={chosen?.title ?? 'Choose a payment method'}
          note={obstacleNote ?? (account && describeFee(account))}
          onPress={open}
        />
      </RowGroup>
      <SheetPartial ref={ref} accessibilityLabel="Pay with">
        <Heading.Md>Pay with</Heading.Md>
        <View role="radiogroup" aria-label="Pay with">
          <Rows>
            {methods.map((method) => (
              <View key={keyOfAccount(method.account)}>
                <MethodChoice
                  method={method}
                  fee={describeFee(method.account)}
                  isSelected={method.account === account}
                  onPress={() => {
                    setMethod(method.account);
                    close();
                  }}
                />
                <VerifyLink account={method.account} onPress={verify} />
              </View>
            ))}
          </Rows>
        </View>
        <LinkRow icon="plus-regular" title="Add a card or bank account" onPress={addMethod} />
      </SheetPartial>
    </View>
  );
}

function CorvantaAutopayBonusToggle() {
  const dispatch = useAppDispatch();
  const { account, zelkCashEnabled, setZelkCashEnabled } = useCorvantaAutopay();
  if (!checkIsZelkCardV2(account)) return null;
  return (
    <RowGroup>
      <SwitchRow
        icon="zelk-coins-fill"
        title="Use Zelk Cash"
        note={EARN_BY_COVERING}
        isOn={zelkCashEnabled}
        onChange={(isOn) => {
          setZelkCashEnabled(isOn);
          dispatch(setUseZelkCash(isOn));
        }}
      />
    </RowGroup>
  );
}

function CorvantaAutopayFooter() {
  const { form, isChange, day, needsBankLink, beginBankLink, household, constraints, percentageValue } =
    useCorvantaAutopay();
  const { navigateTo } = useZelkNavigation();
  const nextRun = formatCalendarDate(useNextRun(day).date, 'MMMM D, YYYY');
  const willWait =
    household.isAutopaySplit100 && constraints.isPercentageTab && percentageValue < household.autopaySplitPercentageGap;
  return (
    <>
      <Secondary.Xs mask style={styles.centered}>
        {useSelector(selectHomeName)}
      </Secondary.Xs>
      <Secondary.Xs style={styles.centered}>
        {willWait ? 'Starts once your household reaches 100%' : `Next payment on ${nextRun}`}
      </Secondary.Xs>
      <SubmitButton form={form} content={isChange ? 'Save changes' : 'Turn on autopay'} />
      {needsBankLink && (
        <Button
          content="Link a bank account"
          treatment="ghost"
          behavior="fill"
          onPress={() => {
            beginBankLink();
            navigateTo('AddBank');
          }}
        />
      )}
    </>
  );
}

export function CorvantaAutopaySetupContent() {
  const { isChange, account } = useCorvantaAutopay();
  const { data: campaign } = useGetEligibilityAutopayQuery();
  const bonus = campaign?.isEligible ? campaign.points : undefined;
  return (
    <Page
      testID="autopay-setup"
      heading={isChange ? 'Change autopay' : 'Set up autopay'}
      description={
        bonus ? `Earn ${formatNumber(bonus)} bonus points every month you use it.` : 'Pay on time, every month.'
      }
      action={<OtherAutopays />}
      footer={<CorvantaAutopayFooter />}
    >
      <CorvantaAutopayPaymentMethod />
      <CorvantaAutopayBonusToggle />
      <PaymentAmountSection />
      <Box gap="between-sm">
        <PayoffNote method={account} />
        <Secondary.Xs>
          By continuing, you authorize Zelk to charge this payment method every month, including any fee shown, until
          you turn off autopay, and you agree to the <TermsLink />.
        </Secondary.Xs>
      </Box>
    </Page>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
