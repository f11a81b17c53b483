import type { PlainRouteName } from '@core/services/navigation/route-params';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Page } from '@kit/screen/Page';
import type { ReactNode } from 'react';
import { useKeepAccount } from '../use-keep-account';

interface Props {
  title: string;
  text?: string;
  /** The step that follows. */
  next: PlainRouteName;
  isLoading?: boolean;
  continueLabel?: string;
  offReason?: string | false;
  children?: ReactNode;
  testID: string;
}

/** One thing that ends with the account. Nothing ends before the last step. */
export function ClosureStep({
  title,
  text,
  next,
  isLoading = false,
  offReason,
  continueLabel,
  children,
  testID,
}: Props) {
  const { navigateTo } = useZelkNavigation();
  const keepAccount = useKeepAccount();
  return (
    <Page
      // Once it is known what ends, a screen reader begins at the title again.
      key={title}
      testID={testID}
      heading={title}
      description={text}
      footer={
        <>
          <Button
            content={continueLabel ?? 'Continue'}
            size="large"
            behavior="fill"
            isLoading={isLoading}
            offReason={offReason}
            onPress={() => navigateTo(next)}
          />
          <Button
            content="Keep my account"
            color="secondary"
            treatment="ghost"
            size="large"
            behavior="fill"
            onPress={keepAccount}
          />
        </>
      }
    >
      {children}
    </Page>
  );
}
