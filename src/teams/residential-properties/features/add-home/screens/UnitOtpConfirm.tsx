import { HomeTheme } from '@app/shared/home/HomeTheme';
import { useTask } from '@app/shared/tasks/use-task';
import { CODE_LENGTH, CodeField } from '@app/teams/platform/features/verification/parts/CodeField';
import { isRefusal } from '@app/teams/platform/features/verification/refusal';
import { selectResidentUnit } from '@core/features/residence/selectors';
import { useAppDispatch } from '@core/features/store/hooks';
import { connectToUnitV2, sendUnitCode, verifyUnitCode } from '@core/features/unit-connection/actions';
import type { ConnectionTarget } from '@core/features/unit-connection/types';
import { getErrorMessage } from '@core/services/errors/error-checks';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Page } from '@kit/screen/Page';
import { showErrorBanner } from '@kit/toasts/banners';
import { showToast } from '@kit/toasts/show-toast';
import { useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { describeHomeSwitch, useStayingPayments } from '../../../parts/home-switch';
import { useFinishStep } from '../use-finish-step';

export default function UnitOtpConfirmScreen({ route }: ScreenProps<'UnitOtpConfirm'>) {
  const { unitUuid, contact } = route.params;
  const dispatch = useAppDispatch();
  const { navigation } = useZelkNavigation();
  const finish = useFinishStep();
  const [code, setCode] = useState('');
  const [status, setStatus] = useState<{ isBusy?: boolean; error?: string }>({});
  // A code works once, so its proof is kept for another try at connecting.
  const proven = useRef<ConnectionTarget>(undefined);
  const sending = useTask();
  const change = describeHomeSwitch(useSelector(selectResidentUnit), unitUuid, useStayingPayments());
  // As it was before the new home took the other's place.
  const [shownChange, setShownChange] = useState(change);
  if (!status.isBusy && shownChange !== change) setShownChange(change);

  async function proveAndConnect(entered: string) {
    if (!proven.current) {
      const { hash, unit } = await dispatch(verifyUnitCode({ unitUuid, code: entered })).unwrap();
      proven.current = { unitUuid, hash, residentId: unit?.residentId };
    }
    await dispatch(connectToUnitV2(proven.current)).unwrap();
  }

  function enter(typed: string) {
    setCode(typed);
    setStatus({});
  }

  function confirm(entered: string) {
    if (status.isBusy) return;
    if (entered.length < CODE_LENGTH) return setStatus({ error: `Enter all ${CODE_LENGTH} digits.` });
    setStatus({ isBusy: true });
    proveAndConnect(entered).then(
      () => finish('AddressAdded'),
      (failure) => {
        if (!proven.current && isRefusal(failure)) setCode('');
        const error = getErrorMessage(failure, 'We couldn’t connect this home. Please try again.');
        setStatus({ error });
        if (!navigation.isFocused()) showErrorBanner(error);
      },
    );
  }

  async function resend() {
    const result = await dispatch(sendUnitCode({ unitUuid, contactIndex: contact.index }));
    if (sendUnitCode.rejected.match(result)) {
      return setStatus({ error: getErrorMessage(result.payload, 'We couldn’t send the code. Please try again.') });
    }
    // Its proof may be what was refused, so the new code is checked afresh.
    proven.current = undefined;
    enter('');
    showToast({ title: 'We sent you a new code' });
  }

  return (
    <HomeTheme>
      <Page
        testID="unit-otp-confirm"
        heading="Enter your code"
        description={`We sent it to ${contact.value}. ${shownChange}`.trim()}
        footer={
          <Button
            content="Connect home"
            size="large"
            behavior="fill"
            isLoading={status.isBusy}
            onPress={() => confirm(code)}
          />
        }
      >
        <CodeField {...status} isSending={sending.isRunning} value={code} onChange={enter} onComplete={confirm} />
        <ButtonLink
          content="Send a new code"
          isDisabled={status.isBusy || sending.isRunning}
          onPress={() => void sending.run(resend)}
        />
      </Page>
    </HomeTheme>
  );
}
