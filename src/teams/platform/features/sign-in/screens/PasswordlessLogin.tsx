import type { ScreenProps } from '@core/services/navigation/route-params';
import { SignInForm } from '../parts/SignInForm';

export default function PasswordlessLogin({ route }: ScreenProps<'PasswordlessLogin'>) {
  return <SignInForm {...route.params} testID="passwordless-login" />;
}
