import { SignInForm, type SignInParams } from '../parts/SignInForm';

export default function PasswordlessLogin({ route }: { route: { params?: SignInParams } }) {
  return <SignInForm {...route.params} testID="passwordless-login" />;
}
